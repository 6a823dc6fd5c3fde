/*
 * Holds buy and upgrade price factors for buildings in colonies, one entry per difficulty key.
 * Getters and setters share Find, and the getters pass its result through OneForZero. Setters
 * change existing entries and never add one.
 */
namespace Game.NewGame;

/// <summary>What buildings cost more in colonies, for each difficulty. Unlike with armies, 0 counts as 1.</summary>
public sealed class ColonizedBuildingPrice
{
    public List<ColonizedBuildingPriceDifficulty> DefaultColonizedBuildingPriceList { get; set; } = [];

    public float GetColonizedBuildingBuyPricePercentage(string difficultyKey) => OneForZero(Find(difficultyKey)?.BaseBuildingBuyPricePercentage);

    public float GetColonizedBuildingUpgradePricePercentage(string difficultyKey) => OneForZero(Find(difficultyKey)?.BaseBuildingUpgradePricePercentage);

    /// <summary>
    /// An unknown key is ignored. A value of 0 is stored, but reads back as 1.
    /// </summary>
    public void SetColonizedBuildingBuyPricePercentage(string difficultyKey, float value) => Find(difficultyKey)?.BaseBuildingBuyPricePercentage = value;

    public void SetColonizedBuildingUpgradePricePercentage(string difficultyKey, float value) => Find(difficultyKey)?.BaseBuildingUpgradePricePercentage = value;

    public void SetColonizedBuildingPriceForAllKeys(float buy = 1, float upgrade = 1)
    {
        foreach (var prices in DefaultColonizedBuildingPriceList)
            (prices.BaseBuildingBuyPricePercentage, prices.BaseBuildingUpgradePricePercentage) = (buy, upgrade);
    }

    private ColonizedBuildingPriceDifficulty? Find(string difficultyKey) =>
        DefaultColonizedBuildingPriceList.Find(prices => prices.DifficultyKey == difficultyKey);

    /// <summary>
    /// A missing entry and a stored 0 both give 1, while 1.5 stays 1.5.
    /// </summary>
    private static float OneForZero(float? percentage) => percentage is null or 0 ? 1 : percentage.Value;
}
