namespace Game.NewGame;

/// <summary>What buildings cost more in colonies, for each difficulty. Unlike with armies, 0 counts as 1.</summary>
public sealed class ColonizedBuildingPrice
{
    public List<ColonizedBuildingPriceDifficulty> DefaultColonizedBuildingPriceList { get; set; } = [];

    public float GetColonizedBuildingBuyPricePercentage(string difficultyKey) => OneForZero(Find(difficultyKey)?.BaseBuildingBuyPricePercentage);

    public float GetColonizedBuildingUpgradePricePercentage(string difficultyKey) => OneForZero(Find(difficultyKey)?.BaseBuildingUpgradePricePercentage);

    private ColonizedBuildingPriceDifficulty? Find(string difficultyKey) =>
        DefaultColonizedBuildingPriceList.Find(prices => prices.DifficultyKey == difficultyKey);

    private static float OneForZero(float? percentage) => percentage is null or 0 ? 1 : percentage.Value;
}
