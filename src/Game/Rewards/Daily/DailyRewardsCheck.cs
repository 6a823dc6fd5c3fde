using Game.Configuration.Checks;
using Game.Rewards.Managers;

namespace Game.Rewards.Daily;

/// <summary>The file of the reward calendar.</summary>
public sealed class DailyRewardsJsonData
{
    public List<DailyRewardJsonData> DailyRewards { get; set; } = [];
}

/// <summary>A day in the calendar's file.</summary>
public sealed class DailyRewardJsonData
{
    public int Day { get; set; }
    public int IncomeReward { get; set; }
    public int BooksReward { get; set; }
    public int TicketsReward { get; set; }
    public List<ResourceReward> ResourceRewards { get; set; } = [];
    public bool IsBonusDay { get; set; }
    public BonusRewardJsonData? BonusReward { get; set; }

    public DailyRewardConfig ToConfig()
    {
        ResourceRewards.ForEach(reward => reward.NormalizeResourceKey());
        return new()
        {
            DayNumber = Day,
            IncomeReward = IncomeReward,
            BooksReward = BooksReward,
            TicketsReward = TicketsReward,
            ResourceRewards = ResourceRewards,
            IncomeBoost = BonusReward?.IncomeBoosts.FirstOrDefault(),
            IsBonusDay = IsBonusDay,
            BonusReward = IsBonusDay && BonusReward != null ? new BonusRewardData(BonusReward.ManagerRarity) : null,
        };
    }
}

/// <summary>The special gift of a day in the calendar's file.</summary>
public sealed class BonusRewardJsonData
{
    public string ManagerKey { get; set; } = "";
    public Rarity ManagerRarity { get; set; }

    /// <summary>The first one counts.</summary>
    public List<IncomeBoostVariant> IncomeBoosts { get; set; } = [];
}

/// <summary>Checks the reward calendar.</summary>
public sealed class DailyRewardsCheck : ContentCheck
{
    private const int Days = 28;

    protected override string FileName => "JSON/DailyRewards.json";

    protected override void Check()
    {
        var days = Content.Read<DailyRewardsJsonData>(FileName).DailyRewards;
        Require(days.Select(day => day.Day).SequenceEqual(Enumerable.Range(1, Days)), FileName, $"has to hold the days from 1 to {Days}");

        foreach (var day in days)
        {
            var name = $"day {day.Day}";
            Require(day.IsBonusDay == (day.Day % 7 == 0), name, "has to be a bonus day only when it ends a week");
            Require(
                !day.IsBonusDay || day.BonusReward is { ManagerRarity: > Rarity.None and <= Rarity.Special },
                name,
                "needs a bonus with a rarity");
            Require(day.IncomeReward + day.BooksReward + day.TicketsReward + day.ResourceRewards.Count > 0, name, "brings nothing");
            foreach (var reward in day.ResourceRewards)
                RequireResource(name, reward.ResourceKey);
        }
    }
}
