using Foundation.Values;
using Game.Configuration;
using Game.Configuration.Checks;
using Game.Texts;

namespace Game.Rewards.Daily;

/// <summary>What daily tasks ask for, and what they bring.</summary>
public sealed class DailyQuestsConfig
{
    /// <summary>Each day draws some of them.</summary>
    public List<DailyQuestTaskConfig> QuestTasks { get; set; } = [];

    public int MaxQuests { get; set; } = 5;

    /// <summary>Books for completing all tasks of a day.</summary>
    public int MainRewardBooks { get; set; } = 1;

    /// <summary>Money for the same.</summary>
    public int MainRewardIncome { get; set; } = 5000;

    public DailyQuestTaskConfig? GetTaskConfig(DailyQuestTaskKey key) => QuestTasks.Find(task => task.TaskKey == key);
}

/// <summary>One kind of daily task.</summary>
public sealed class DailyQuestTaskConfig
{
    public DailyQuestTaskKey TaskKey { get; set; }
    public Picture? Icon { get; set; }
    public int TargetProgress { get; set; } = 1;
    public int BookReward { get; set; } = 1;
}

/// <summary>Holds the daily tasks that ship with the game.</summary>
public sealed class DailyQuestsAssets : BaseShippedAssets<DailyQuestsConfig>
{
    public DailyQuestsConfig Config => Data;

    protected override string FileName => "DailyQuests.json";
}

/// <summary>Checks the daily tasks.</summary>
public sealed class DailyQuestsCheck : ContentCheck
{
    protected override string FileName => "Assets/DailyQuests.json";

    protected override void Check()
    {
        var config = Content.Read<DailyQuestsConfig>(FileName);
        RequireUnique(config.QuestTasks.Select(task => task.TaskKey.ToString()));
        Require(config.MaxQuests > 0 && config.QuestTasks.Count >= config.MaxQuests, FileName, "needs a task for each row");
        foreach (var task in config.QuestTasks)
        {
            Require(task is { TargetProgress: > 0, BookReward: > 0 }, task.TaskKey.ToString(), "needs a goal and a reward");
            RequireText(task.TaskKey.ToString(), $"{LocCategory.DAILY_QUESTS}/{task.TaskKey}_name");
        }
    }
}
