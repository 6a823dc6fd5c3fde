/*
 * Keeps the price shares for armies and buildings in colonies as two lists with one entry per
 * difficulty key. Both holders work alike: Find picks the entry, getters read it and setters
 * change it in place. They differ in what a missing entry means, which is 0 for armies and 1 for
 * buildings. Nothing here adds entries, so the lists must be filled from outside.
 */
namespace Game.NewGame;

/// <summary>The surcharge on armies in colonies, for each difficulty.</summary>
public sealed class ColonizedCountryArmyPriceSettings
{
    public List<ColonizedCountryArmyPriceSettingsWithDifficulty> DefaultColonizedCountryArmyPriceSettingsList { get; set; } = [];

    /// <summary>
    /// A stored 0 and an unknown key give the same result, so callers cannot tell them apart.
    /// </summary>
    public float GetColonizedCountryArmyBuyUnitPricePercentage(string difficultyKey) =>
        Find(difficultyKey)?.BaseCountryArmyUnitBuyPricePercentage ?? 0;

    public float GetColonizedCountryArmyUpgradeUnitPricePercentage(string difficultyKey) =>
        Find(difficultyKey)?.BaseCountryArmyUnitUpgradePricePercentage ?? 0;

    public float GetColonizedCountryArmyUpgradePricePercentage(string difficultyKey) =>
        Find(difficultyKey)?.BaseCountryArmyUpgradePricePercentage ?? 0;

    /// <summary>
    /// Does nothing for a key that has no entry.
    /// </summary>
    public void SetColonizedCountryArmyBuyUnitPricePercentage(string difficultyKey, float value) =>
        Find(difficultyKey)?.BaseCountryArmyUnitBuyPricePercentage = value;

    public void SetColonizedCountryArmyUpgradeUnitPricePercentage(string difficultyKey, float value) =>
        Find(difficultyKey)?.BaseCountryArmyUnitUpgradePricePercentage = value;

    public void SetColonizedCountryArmyUpgradePricePercentage(string difficultyKey, float value) =>
        Find(difficultyKey)?.BaseCountryArmyUpgradePricePercentage = value;

    /// <summary>
    /// Overwrites all three shares of the listed entries. Calling it with only buyUnit = 0.5 also
    /// sets both upgrade shares to 1.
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
    /// Compares keys exactly, case included, and returns the first match or null, which the callers
    /// handle with ?.
    /// </summary>
    private ColonizedCountryArmyPriceSettingsWithDifficulty? Find(string difficultyKey) =>
        DefaultColonizedCountryArmyPriceSettingsList.Find(prices => prices.DifficultyKey == difficultyKey);
}

/// <summary>The surcharge on armies in colonies, as a share of the price: 0.5 is half as much again.</summary>
public sealed class ColonizedCountryArmyPriceSettingsWithDifficulty
{
    public string DifficultyKey { get; set; } = "";
    /// <summary>
    /// Stays 0 until set, and the getter returns that 0 unchanged.
    /// </summary>
    public float BaseCountryArmyUnitBuyPricePercentage { get; set; }
    public float BaseCountryArmyUnitUpgradePricePercentage { get; set; }
    public float BaseCountryArmyUpgradePricePercentage { get; set; }
}

/// <summary>The surcharge on buildings in colonies, for each difficulty. Unlike with armies, 0 counts as 1.</summary>
public sealed class ColonizedBuildingPrice
{
    public List<ColonizedBuildingPriceDifficulty> DefaultColonizedBuildingPriceList { get; set; } = [];

    /// <summary>
    /// Never returns 0, as OneForZero replaces it.
    /// </summary>
    public float GetColonizedBuildingBuyPricePercentage(string difficultyKey) =>
        OneForZero(Find(difficultyKey)?.BaseBuildingBuyPricePercentage);

    public float GetColonizedBuildingUpgradePricePercentage(string difficultyKey) =>
        OneForZero(Find(difficultyKey)?.BaseBuildingUpgradePricePercentage);

    /// <summary>
    /// Setting 0 has the same effect on the getter as setting 1.
    /// </summary>
    public void SetColonizedBuildingBuyPricePercentage(string difficultyKey, float value) =>
        Find(difficultyKey)?.BaseBuildingBuyPricePercentage = value;

    public void SetColonizedBuildingUpgradePricePercentage(string difficultyKey, float value) =>
        Find(difficultyKey)?.BaseBuildingUpgradePricePercentage = value;

    /// <summary>
    /// Without arguments it puts the listed difficulties at 1, the value that a missing entry gives
    /// too.
    /// </summary>
    public void SetColonizedBuildingPriceForAllKeys(float buy = 1, float upgrade = 1)
    {
        foreach (var prices in DefaultColonizedBuildingPriceList)
            (prices.BaseBuildingBuyPricePercentage, prices.BaseBuildingUpgradePricePercentage) = (buy, upgrade);
    }

    private ColonizedBuildingPriceDifficulty? Find(string difficultyKey) =>
        DefaultColonizedBuildingPriceList.Find(prices => prices.DifficultyKey == difficultyKey);

    /// <summary>
    /// The nullable parameter lets one test cover both a missing entry (null) and an unset one (0).
    /// Other values pass unchanged, negative ones included: 0.8 gives 0.8.
    /// </summary>
    private static float OneForZero(float? percentage) => percentage is null or 0 ? 1 : percentage.Value;
}

/// <summary>The surcharge on buildings in colonies, as a share of the price.</summary>
public sealed class ColonizedBuildingPriceDifficulty
{
    public string DifficultyKey { get; set; } = "";
    /// <summary>
    /// Left at 0, it reads as 1 through ColonizedBuildingPrice, but code that reads the property
    /// directly sees the 0.
    /// </summary>
    public float BaseBuildingBuyPricePercentage { get; set; }
    public float BaseBuildingUpgradePricePercentage { get; set; }
}
