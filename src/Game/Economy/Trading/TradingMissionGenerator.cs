using Foundation.Randoms;
using Foundation.Services;
using Game.Economy.Resources;
using Game.Session;
using Game.World.Players;
using Game.World.Records;

namespace Game.Economy.Trading;

/// <summary>Generates the missions: what a country wants from the player, and what it pays.</summary>
public sealed partial class TradingMissionGenerator
{
    /// <summary>
    /// Units of a resource. Larger counts are replaced by a draw between this and <see cref="LargestCount"/>: they would be hard to read.
    /// </summary>
    private const int LargestPlainCount = 39;

    /// <summary>The largest number of units that a mission asks for.</summary>
    private const int LargestCount = 99;

    /// <summary>Money. A mission that is worth less gives a small resource all the same.</summary>
    private const int SmallestRewardPrice = 5;

    [Service] private IRandomSource _random;
    [Service] private IStrategicResourcesDataManager _resourcesData;
    [Service] private IWorldStrategicResourcesManager _resources;
    [Service] private ITradingsDataManager _data;
    [Service] private IWorldDifficultiesManager _difficulties;

    private string Difficulty => _difficulties.GetCurrentWorldDifficulty()?.DifficultyKey ?? "";

    /// <param name="duration">Seconds that it takes.</param>
    /// <returns>A mission without its money, which is added later.</returns>
    public TradingMissionData Generate(PlayerData player, string countryKey, float duration)
    {
        var required = DrawRequired(player);
        return new TradingMissionData
        {
            ClientCountryKey = countryKey,
            ProgressDurationTimeData = new TimerTimeData(currentTime: 0, duration),
            RequiredResources = required,
            RewardResources = DrawReward(required),
            CountNeedFleets = 1,
            RewardRandomMultiplier = (float)(0.8 + 0.4 * _random.Double()),
        };
    }

    /// <summary>
    /// A perfect mission asks only for what the player has: with empty stores there is none, or it would pay for nothing. Others may ask
    /// for more than lies in his stores.
    /// </summary>
    private List<PlayerGameStrategicResourceData> DrawRequired(PlayerData player)
    {
        var difficulty = Difficulty;
        var stocks = _random.Shuffle(_resources.GetPlayerAllStrategicResourcesData(player.Key));
        var isPerfect = _random.Double() < _data.GetPerfectMissionChance(difficulty) && stocks.Any(stock => stock.Count >= 1);
        var least = _data.GetMinRequiredResourceAmountInPercent(difficulty);
        var most = isPerfect ? 1 : _data.GetMaxRequiredResourceAmountInPercent(difficulty);
        var kinds = _data.GetRequiredMaxDifferentResourcesTypes(difficulty);

        var required = new List<PlayerGameStrategicResourceData>();
        foreach (var stock in stocks)
        {
            if (isPerfect && stock.Count < 1)
                continue;

            var count = Tame(Math.Max((int)MathF.Ceiling(_random.RandomFloatInRange(least, most) * stock.Count), 1));
            required.Add(Units(stock.Key, isPerfect ? Math.Min(count, stock.Count) : count));
            if (required.Count >= kinds)
                break;
        }

        return required;
    }

    /// <summary>Goods of another kind, worth a little less than what was asked for. The rest comes as money.</summary>
    private List<PlayerGameStrategicResourceData> DrawReward(List<PlayerGameStrategicResourceData> required)
    {
        var worth = (int)MathF.Ceiling(required.Sum(resource => _resourcesData.GetResourcePrice(resource.Key) * resource.Count));
        var price = worth - _data.GetRequiredAndRewardResourcesDifferencePrice(Difficulty);
        if (price <= SmallestRewardPrice)
            price = Math.Clamp(worth, 1, SmallestRewardPrice);

        var reward = _resourcesData
            .GetRandomAllGameStrategicResourcesInfoWherePriceLower(price)
            .Find(resource => !required.Exists(wanted => wanted.Key == resource.Key));
        return reward == null ? [] : [Units(reward.Key, Tame((int)MathF.Ceiling(price / reward.Price)))];
    }

    private int Tame(int count) => count <= LargestPlainCount ? count : _random.IntInclusive(LargestPlainCount, LargestCount);

    private static PlayerGameStrategicResourceData Units(string resourceKey, int count) => new() { Key = resourceKey, Count = count };
}
