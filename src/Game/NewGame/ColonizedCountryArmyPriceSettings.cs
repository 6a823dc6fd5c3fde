namespace Game.NewGame;

/// <summary>What armies cost more in colonies, for each difficulty.</summary>
public sealed class ColonizedCountryArmyPriceSettings
{
    public List<ColonizedCountryArmyPriceSettingsWithDifficulty> DefaultColonizedCountryArmyPriceSettingsList { get; set; } = [];

    public float GetColonizedCountryArmyBuyUnitPricePercentage(string difficultyKey) => Find(difficultyKey)?.BaseCountryArmyUnitBuyPricePercentage ?? 0;

    public float GetColonizedCountryArmyUpgradeUnitPricePercentage(string difficultyKey) =>
        Find(difficultyKey)?.BaseCountryArmyUnitUpgradePricePercentage ?? 0;

    public float GetColonizedCountryArmyUpgradePricePercentage(string difficultyKey) => Find(difficultyKey)?.BaseCountryArmyUpgradePricePercentage ?? 0;

    private ColonizedCountryArmyPriceSettingsWithDifficulty? Find(string difficultyKey) =>
        DefaultColonizedCountryArmyPriceSettingsList.Find(prices => prices.DifficultyKey == difficultyKey);
}
