namespace Game.NewGame;

/// <summary>What armies cost more in colonies, as a share of the price: 0.5 is half as much again.</summary>
public sealed class ColonizedCountryArmyPriceSettingsWithDifficulty
{
    public string DifficultyKey { get; set; } = "";
    public float BaseCountryArmyUnitBuyPricePercentage { get; set; }
    public float BaseCountryArmyUnitUpgradePricePercentage { get; set; }
    public float BaseCountryArmyUpgradePricePercentage { get; set; }
}
