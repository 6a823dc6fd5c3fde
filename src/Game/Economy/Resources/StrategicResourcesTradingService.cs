using Foundation.Services;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Economy.Resources;

/// <summary>So many units of a resource at one seller.</summary>
/// <param name="Price">Of all of them.</param>
public sealed record ResourceDeal(string SellerKey, string ResourceKey, int Count, double Price)
{
    /// <summary>Only so many of them.</summary>
    public ResourceDeal Of(int count) => this with { Count = count, Price = Price / Count * count };
}

/// <summary>
/// Lets the player at this computer buy resources abroad, unit by unit. A seller is named by the key of the player, not by that of his
/// country. When one of his resources is sold out, he begins to fill all his stores again.
/// </summary>
public interface IStrategicResourcesTradingService
{
    /// <summary>Raised with every tick of trade.</summary>
    event Action? UpdateTimer;

    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void UpdateResourceTrading(float seconds);

    /// <summary>Buys one unit and pays it, or does neither.</summary>
    /// <returns>Whether the player has got it.</returns>
    bool TryBuyResourcesFromCountryToMyPlayer(string resourceKey, string fromPlayerKey);

    /// <summary>What one unit costs now.</summary>
    float GetPriceForResourceToMyPlayer(string resourceKey, string fromPlayerKey);

    /// <summary>Whether the seller has a unit left, and the player the money and the room for it.</summary>
    bool CanBuyToMyPlayer(string resourceKey, string fromPlayerKey);

    /// <summary>Finds the cheapest seller in all these countries.</summary>
    /// <returns>Nothing when they don't have all of it together.</returns>
    IReadOnlyList<ResourceDeal> FindDeals(IEnumerable<(string ResourceKey, int Count)> wanted);

    /// <returns>False, and nothing has happened, when the money isn't enough for all of it.</returns>
    bool Buy(IReadOnlyList<ResourceDeal> deals);

    /// <returns>How many units the player has bought, and how many he may.</returns>
    (int Bought, int Most) GetBoughtResourceCountToMyPlayer(string resourceKey, string fromPlayerKey);

    /// <summary>Seconds until the seller's stores are full again; the whole time while nothing is sold out.</summary>
    float GetResourcesTimerToMyPlayer(string fromPlayerKey);
}

/// <inheritdoc cref="IStrategicResourcesTradingService"/>
/// <remarks>What was bought in a country counts against its stock also after a change of its owner.</remarks>
public sealed partial class StrategicResourcesTradingService : IStrategicResourcesTradingService
{
    private readonly List<ResourceTradeData> _stores = [];

    [Service] private IWorldStrategicResourcesManager _resources;
    [Service] private IStrategicResourcesDataManager _data;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IDiplomaticRelationsService _relations;
    [Service] private IDiplomacyDataService _diplomacy;
    [Service] private IGameplayEconomyManager _economy;

    public event Action? UpdateTimer;

    public void Init()
    {
        _stores.Clear();
        foreach (var country in _countries.GetAllWorldCountriesData())
        {
            if (country.GetResourceTradeDatas()?.GetForCountry() is not { Resources.Count: > 0 })
                country.SetResourceTradeDatas(new PlayerResourceTradeData(country.StrategicResources.StrategicResources));

            _stores.Add(country.GetResourceTradeDatas()!.GetForCountry()!);
        }
    }

    public void UpdateResourceTrading(float seconds)
    {
        var cooldown = _diplomacy.GetReplenishCooldown();
        foreach (var store in _stores)
            store.UpdateReplenishment(cooldown, seconds);

        UpdateTimer.Tell();
    }

    public bool TryBuyResourcesFromCountryToMyPlayer(string resourceKey, string fromPlayerKey)
    {
        if (!CanBuyToMyPlayer(resourceKey, fromPlayerKey))
            return false;

        var me = _players.GetMyPlayerData();
        _economy.Buy(me.Key, GetPriceForResourceToMyPlayer(resourceKey, fromPlayerKey), () =>
        {
            StoreOf(fromPlayerKey)!.Buy(resourceKey, _diplomacy.GetMaxTradeResource(), amount: 1);
            _resources.AddStrategicResourceToCountry(me.BaseCountryKey, resourceKey, amount: 1);
        });
        return true;
    }

    public float GetPriceForResourceToMyPlayer(string resourceKey, string fromPlayerKey) =>
        _data.GetResourcePrice(resourceKey)
        * _data.GetBuyMoneyPriceModifier()
        * _relations.GetPriceModifierForResources(fromPlayerKey, _players.GetMyPlayerData().Key);

    public bool CanBuyToMyPlayer(string resourceKey, string fromPlayerKey)
    {
        var me = _players.GetMyPlayerData();
        return fromPlayerKey != me.Key
            && StoreOf(fromPlayerKey)?.CanBuy(resourceKey, amount: 1, _diplomacy.GetMaxTradeResource()) == true
            && !_resources.IsCountryStrategicResourcesStorageFull(me.BaseCountryKey, resourceKey)
            && _economy.CanBuy(me.Key, GetPriceForResourceToMyPlayer(resourceKey, fromPlayerKey));
    }

    public IReadOnlyList<ResourceDeal> FindDeals(IEnumerable<(string ResourceKey, int Count)> wanted)
    {
        var (sellers, deals) = (FindSellers(), new List<ResourceDeal>());
        foreach (var (resourceKey, count) in wanted)
        {
            var missing = count;
            foreach (var offer in FindOffers(resourceKey, sellers))
            {
                deals.Add(offer.Of(Math.Min(missing, offer.Count)));
                missing -= deals[^1].Count;
                if (missing == 0)
                    break;
            }

            if (missing > 0)
                return [];
        }

        return deals;
    }

    public bool Buy(IReadOnlyList<ResourceDeal> deals)
    {
        if (!_economy.CanBuy(_players.GetMyPlayerData().Key, deals.Sum(deal => deal.Price)))
            return false;

        foreach (var deal in deals)
            for (var unit = 0; unit < deal.Count; unit++)
                TryBuyResourcesFromCountryToMyPlayer(deal.ResourceKey, deal.SellerKey);

        return true;
    }

    public (int Bought, int Most) GetBoughtResourceCountToMyPlayer(string resourceKey, string fromPlayerKey) =>
        StoreOf(fromPlayerKey) is { } store ? (store.GetResourceAmount(resourceKey), _diplomacy.GetMaxTradeResource()) : default;

    public float GetResourcesTimerToMyPlayer(string fromPlayerKey) =>
        _diplomacy.GetReplenishCooldown() - (StoreOf(fromPlayerKey)?.LastReplenishTime ?? 0);

    private List<string> FindSellers()
    {
        var me = _players.GetMyPlayerData();
        return [.. (me.ExploringCountries?.ExploredCountries ?? [])
            .Select(country => _countries.GetCountryOwner(country)?.Key)
            .OfType<string>()
            .Where(seller => seller != me.Key)
            .Distinct()];
    }

    private IEnumerable<ResourceDeal> FindOffers(string resourceKey, List<string> sellers) => sellers
        .Select(seller => (Seller: seller, Count: CountLeft(resourceKey, seller)))
        .Where(offer => offer.Count > 0)
        .Select(offer => new ResourceDeal(
            offer.Seller, resourceKey, offer.Count, offer.Count * GetPriceForResourceToMyPlayer(resourceKey, offer.Seller)))
        .OrderBy(offer => offer.Price / offer.Count);

    private int CountLeft(string resourceKey, string sellerKey) =>
        HomeOf(sellerKey)?.GetStrategicResource(resourceKey) != null
            && GetBoughtResourceCountToMyPlayer(resourceKey, sellerKey) is var (bought, most)
            ? most - bought
            : 0;

    private PlayerCountryData? HomeOf(string playerKey) => _countries.GetCountryData(_players.GetPlayerData(playerKey)?.BaseCountryKey);

    private ResourceTradeData? StoreOf(string playerKey) => HomeOf(playerKey)?.GetResourceTradeDatas()?.GetForCountry();
}
