using Game.Rewards.Daily;

namespace Game.Texts;

/// <summary>The texts of daily quests.</summary>
public interface IDailyQuestsLocalization
{
    string? GetDailyQuestName(DailyQuestTaskKey taskKey);
}
