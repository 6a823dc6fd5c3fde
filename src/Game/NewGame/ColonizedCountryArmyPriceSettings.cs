/*
 * Holds three price shares for armies in colonies per difficulty: buying a unit, upgrading a unit
 * and upgrading the army. Getters and setters find the entry through Find, so a key without an
 * entry reads as 0 and cannot be set. The list has to be filled before any setter has an effect.
 */
namespace Game.NewGame;

/// <summary>What armies cost more in colonies, for each difficulty.</summary>
public sealed class ColonizedCountryArmyPriceSettings
{
    public List<ColonizedCountryArmyPriceSettingsWithDifficulty> DefaultColonizedCountryArmyPriceSettingsList { get; set; } = [];

    public float GetColonizedCountryArmyBuyUnitPricePercentage(string difficultyKey) => Find(difficultyKey)?.BaseCountryArmyUnitBuyPricePercentage ?? 0;

    public float GetColonizedCountryArmyUpgradeUnitPricePercentage(string difficultyKey) =>
        Find(difficultyKey)?.BaseCountryArmyUnitUpgradePricePercentage ?? 0;

    public float GetColonizedCountryArmyUpgradePricePercentage(string difficultyKey) => Find(difficultyKey)?.BaseCountryArmyUpgradePricePercentage ?? 0;

    public void SetColonizedCountryArmyBuyUnitPricePercentage(string difficultyKey, float value) =>
        Find(difficultyKey)?.BaseCountryArmyUnitBuyPricePercentage = value;

    public void SetColonizedCountryArmyUpgradeUnitPricePercentage(string difficultyKey, float value) =>
        Find(difficultyKey)?.BaseCountryArmyUnitUpgradePricePercentage = value;

    public void SetColonizedCountryArmyUpgradePricePercentage(string difficultyKey, float value) =>
        Find(difficultyKey)?.BaseCountryArmyUpgradePricePercentage = value;

    /// <summary>
    /// Changes the entries already in the list, whatever their difficulty. An omitted argument
    /// writes 1 and does not keep the old value.
    /// </summary>
    public void SetColonizedCountryArmyPricesForAllKeys(float buyUnit = 1, float upgradeUnit = 1, float upgrade = 1)
    {
        foreach (var prices in DefaultColonizedCountryArmyPriceSettingsList)
        {
            prices.BaseCountryArmyUnitBuyPricePercentage = buyUnit;
            prices.BaseCountryArmyUnitUpgradePricePercentage = upgradeUnit;
            prices.BaseCountryArmyUpgradePricePercentage = upgrade;
        }
    }

    /// <summary>
    /// Keys must match exactly, including case. Among duplicates the first entry wins.
    /// </summary>
    private ColonizedCountryArmyPriceSettingsWithDifficulty? Find(string difficultyKey) =>
        DefaultColonizedCountryArmyPriceSettingsList.Find(prices => prices.DifficultyKey == difficultyKey);
}
