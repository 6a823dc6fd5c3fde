using Foundation.Services;
using Game.Economy.Prices;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;

namespace Game.Influence;

/// <summary>What temples and preachers cost.</summary>
public interface IFaithPrices
{
    /// <param name="basePrice">As the data set says.</param>
    double GetPriceOf(string countryKey, float basePrice);
}

/// <inheritdoc cref="IFaithPrices"/>
/// <remarks>
/// At home, as much as all else. Abroad, large countries are dearer, and so is each one after the first: rulers hear of the temples next door.
/// Without that, whoever has won ten countries could pay for all others at once.
/// </remarks>
public sealed class FaithPrices : BaseDisposableEventSubscriber, IFaithPrices, IInitializable
{
    // Open tables ask for hundreds of prices several times a second.
    private readonly HashSet<string> _missions = [];
    private bool _isCounted;

    private IPriceCalculatorService _prices = null!;
    private IWorldReligionsManager _religions = null!;
    private ISpheresOfInfluenceDataManager _data = null!;
    private IWorldCountriesManager _countries = null!;
    private IWorldPlayersManager _players = null!;

    public void Construct(
        IPriceCalculatorService prices,
        IWorldReligionsManager religions,
        ISpheresOfInfluenceDataManager data,
        IWorldCountriesManager countries,
        IWorldPlayersManager players) =>
        (_prices, _religions, _data, _countries, _players) = (prices, religions, data, countries, players);

    public void Initialize() => EnsureSubscribed();

    public double GetPriceOf(string countryKey, float basePrice)
    {
        var price = _prices.GetPriceOf(countryKey, basePrice, PriceRule.Usual);
        return _countries.GetCountryData(countryKey) is { } country && country.CurrentOwnerPlayerKey != _players.GetMyPlayerData().Key
            ? Math.Round(price * GetFactorAbroad(country), 2)
            : price;
    }

    protected override void SubscribeToEvents()
    {
        _religions.OnBuildedSphereOfInfluenceBuildingInCountry += CountAgain;
        _countries.OnPlayerColonizedCountry += CountAgain;
    }

    protected override void UnsubscribeFromEvents()
    {
        _religions.OnBuildedSphereOfInfluenceBuildingInCountry -= CountAgain;
        _countries.OnPlayerColonizedCountry -= CountAgain;
    }

    private double GetFactorAbroad(PlayerCountryData country)
    {
        if (!_isCounted)
            Count();

        var settings = _data.GetAbroadSettings();
        var others = _missions.Count - (_missions.Contains(country.Key) ? 1 : 0);
        return Math.Pow(Math.Max(country.CurrentPopulation / settings.PeopleForUsualPrice, 1), settings.PowerOfPeople)
            * Math.Pow(1 + others / settings.CountriesThatDouble, settings.PowerOfCountries);
    }

    private void Count()
    {
        var me = _players.GetMyPlayerData();
        _isCounted = true;
        _missions.Clear();
        foreach (var country in _countries.GetAllWorldCountriesData())
            if (country.Key != me.BaseCountryKey && _religions.GetCurrentCountBuildedSphereOfInfluenceBuildings(country.Key, me.Key) > 0)
                _missions.Add(country.Key);
    }

    private void CountAgain(
        IWorldSphereOfInfluenceManager manager, PlayerCountryData country, PlayerCountrySphereOfInfluenceData sphere, PlayerSphereOfInfluenceBuildingData temple) =>
        _isCounted = false;

    private void CountAgain(PlayerCountryData country, PlayerData loser, PlayerData owner) => _isCounted = false;
}
