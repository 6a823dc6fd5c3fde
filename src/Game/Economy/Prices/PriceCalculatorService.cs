using Foundation.Numbers;
using Foundation.Services;
using Game.Configuration.Keys;
using Game.Military.Armies;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Players;
using Game.World.Records;

namespace Game.Economy.Prices;

/// <summary>What makes a price dearer than the data set says. The prices there are balanced for it.</summary>
public enum PriceRule
{
    /// <summary>Nearly everything: the wealth of the country counts twice.</summary>
    Usual,

    /// <summary>Units of the armies: the wealth counts once, and the more colonies the player has, the more they want.</summary>
    Units,

    /// <summary>Missiles: as nearly everything, but they grow dearer with the other units, or nobody would need those.</summary>
    Missiles,

    /// <summary>The next level of a kind of unit: the same, but other discounts count.</summary>
    UnitLevel,

    /// <summary>The next level of a factory: twice, and colonies are dearer.</summary>
    FactoryLevel,

    /// <summary>A new factory: three times, and the more factories the player has, the dearer is the next.</summary>
    Factory,

    /// <summary>The price of the data set itself.</summary>
    Fixed,
}

/// <summary>Every price that the player reads and pays.</summary>
public interface IPriceCalculatorService
{
    /// <param name="basePrice">As the data set says.</param>
    double GetPriceOf(string countryKey, float basePrice, PriceRule rule);
}

/// <inheritdoc cref="IPriceCalculatorService"/>
public sealed class PriceCalculatorService : BaseDisposableEventSubscriber, IPriceCalculatorService, IInitializable
{
    // Open tables ask for hundreds of prices several times a second.
    private readonly Dictionary<(string CountryKey, float BasePrice, PriceRule Rule), double> _known = [];

    private PricesAssets _prices = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldModificatorsManager _modificators = null!;
    private IWorldArmiesModificatorsProvider _armies = null!;
    private IBuildingModifierProvider _buildings = null!;
    private ICountryPricesModifierProvider _wealth = null!;
    private IBuildingsPriceModificatorsProvider _factories = null!;

    public void Construct(
        PricesAssets prices,
        IWorldPlayersManager players,
        IWorldCountriesManager countries,
        IWorldModificatorsManager modificators,
        IWorldArmiesModificatorsProvider armies,
        IBuildingModifierProvider buildings,
        ICountryPricesModifierProvider wealth,
        IBuildingsPriceModificatorsProvider factories)
    {
        _prices = prices;
        _players = players;
        _countries = countries;
        _modificators = modificators;
        _armies = armies;
        _buildings = buildings;
        _wealth = wealth;
        _factories = factories;
    }

    public void Initialize() => EnsureSubscribed();

    public double GetPriceOf(string countryKey, float basePrice, PriceRule rule)
    {
        if (!_known.TryGetValue((countryKey, basePrice, rule), out var price))
            _known[(countryKey, basePrice, rule)] = price = Math.Round(Calculate(countryKey, basePrice, rule), 2);

        return rule == PriceRule.Factory ? price * _factories.GetBuildingModifier() : price;
    }

    protected override void SubscribeToEvents()
    {
        _modificators.OnAddedModificator += ForgetModified;
        _modificators.OnRemovedModificator += ForgetModified;
        _countries.OnPlayerColonizedCountry += ForgetAll;
    }

    protected override void UnsubscribeFromEvents()
    {
        _modificators.OnAddedModificator -= ForgetModified;
        _modificators.OnRemovedModificator -= ForgetModified;
        _countries.OnPlayerColonizedCountry -= ForgetAll;
    }

    private double Calculate(string countryKey, float basePrice, PriceRule rule)
    {
        var me = _players.GetMyPlayerData().Key;
        var isColony = _countries.GetCountryData(countryKey)?.BaseOwnerPlayerKey != me;
        return rule switch
        {
            PriceRule.Fixed => basePrice,
            PriceRule.Units => RoundUp(Modify(_armies, basePrice) * GetSoldiersModifier()),
            PriceRule.Missiles => RoundUp(Modify(_armies, basePrice) * GetSoldiersModifier()) * _wealth.GetPriceModifierBasedOnBaseIncome(countryKey),
            PriceRule.UnitLevel => RoundUp(_armies.GetUpgradePriceModifiers(me, basePrice, isColony, countryKey).Value),
            PriceRule.FactoryLevel => RoundUp(Modify(_armies, basePrice)) * _wealth.GetCountryUpgradePriceModifierBasedOnBaseIncome(countryKey),
            PriceRule.Factory => Modify(_armies, Modify(_buildings, basePrice)) * (double)_wealth.GetPriceModifierBasedOnBaseIncome(countryKey),
            _ => RoundUp(Modify(_armies, basePrice)) * _wealth.GetPriceModifierBasedOnBaseIncome(countryKey),
        };

        float Modify(IBaseModifiersProvider provider, float price) => provider.GetBuyPriceModifiers(me, price, isColony, countryKey).Value;
    }

    private float GetSoldiersModifier() =>
        MathF.Pow(1 + _players.GetMyPlayerData().ColonizedCountriesKeys.Count / _prices.Settings.ColoniesForDearerSoldiers, _prices.Settings.PowerOfColonies);

    /// <summary>The hundredths keep 110.000001 from becoming 111.</summary>
    private static double RoundUp(float price) => Math.Ceiling(Math.Round((double)price, 2));

    private void ForgetModified(string playerKey, ITagsFloatModificator modificator)
    {
        if (modificator.TagsSet.Contains(Tags.Price))
            _known.Clear();
    }

    private void ForgetAll(PlayerCountryData country, PlayerData loser, PlayerData owner) => _known.Clear();
}
