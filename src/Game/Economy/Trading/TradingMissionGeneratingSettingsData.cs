namespace Game.Economy.Trading;

/// <summary>How trading missions are made up at one difficulty. Percentages are shares: 1 is everything.</summary>
public sealed class TradingMissionGeneratingSettingsData
{
    public string DifficultyKey { get; set; } = "";

    /// <summary>By how much the resources asked for are worth more than those given.</summary>
    public int RequiredAndRewardResourcesDifferencePrice { get; set; }

    public int RewardMaxDifferentResourcesTypes { get; set; }
    public int RequiredMaxDifferentResourcesTypes { get; set; }

    /// <summary>How often a mission asks only for what the player has.</summary>
    public float PerfectMissionChance { get; set; }

    public float MinRequiredResourceAmountInPercent { get; set; }
    public float MaxRequiredResourceAmountInPercent { get; set; }
    public float ResourcePriceToMoneyMultiplier { get; set; }
    public float DifficultyModifier { get; set; }
}
