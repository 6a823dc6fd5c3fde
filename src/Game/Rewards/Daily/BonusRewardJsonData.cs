using Game.Rewards.Managers;

namespace Game.Rewards.Daily;

/// <summary>The special gift of a day in the calendar's file.</summary>
public sealed class BonusRewardJsonData
{
    public string ManagerKey { get; set; } = "";
    public Rarity ManagerRarity { get; set; }

    /// <summary>The first one counts.</summary>
    public List<IncomeBoostVariant> IncomeBoosts { get; set; } = [];

    public int BonusBooks { get; set; }
}
