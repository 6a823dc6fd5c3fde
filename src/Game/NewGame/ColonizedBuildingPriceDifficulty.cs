namespace Game.NewGame;

/// <summary>What buildings cost more in colonies, as a share of the price.</summary>
public sealed class ColonizedBuildingPriceDifficulty
{
    public string DifficultyKey { get; set; } = "";
    public float BaseBuildingBuyPricePercentage { get; set; }
    public float BaseBuildingUpgradePricePercentage { get; set; }
}
