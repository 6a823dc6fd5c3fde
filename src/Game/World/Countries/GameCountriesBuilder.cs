using Foundation.Services;
using Game.Economy.Productions;
using Game.Economy.Resources;
using Game.Economy.Science;
using Game.Influence;
using Game.Military.Armies;
using Game.World.Records;

namespace Game.World.Countries;

/// <summary>Builds what is read of a country, from the catalogue, its saved record and the services that know its parts.</summary>
public sealed partial class GameCountriesBuilder
{
    /// <summary>Kept, since countries are read thousands of times a second.</summary>
    private readonly Action<GameCountryData, PlayerCountryData> _renew;

    [Service] private ICountriesDataManager _countriesData;
    [Service] private IStrategicResourcesDataManager _resourcesData;
    [Service] private IWorldArmyManager _armies;
    [Service] private IWorldMilitaryManager _military;
    [Service] private IWorldProductionsManager _productions;
    [Service] private IWorldScienceManager _science;
    [Service] private IWorldSpheresOfInfluenceProviderManager _spheres;

    public GameCountriesBuilder() => _renew = Renew;

    /// <summary>A country that still has to be filled.</summary>
    /// <returns>None for a country that the catalogue has lost.</returns>
    public GameCountryData? Create(PlayerCountryData country) =>
        _countriesData.GetCountrySettingsDataByKey(country.Key) is not { } settings ? null : new GameCountryData
        {
            Key = settings.Key,
            Name = settings.Name,
            Description = settings.Description,
            Flag = settings.Flag,
            CountryWorldMapImage = settings.CountryWorldMapImage,
            Population = country.CurrentPopulation,
            SkillTree = country.SkillTree,
            CurrentOwnerKey = country.CurrentOwnerPlayerKey,
            BaseOwnerKey = country.BaseOwnerPlayerKey,
        };

    /// <summary>Registered first, since armies may ask for their country meanwhile.</summary>
    public void Fill(GameCountryData view, PlayerCountryData country)
    {
        AddStocks(view, country);
        foreach (var army in country.Armies.Armies)
            if (_armies.GetGameArmyData(country, army) is GameArmyData gameArmy)
                view.Armies.BaseArmies.Add(gameArmy);

        view.Productions = _productions.GetCountryProductionsGameData(country);
    }

    public void Refresh(GameCountryData view, PlayerCountryData country)
    {
        view.CurrentOwnerKey = country.CurrentOwnerPlayerKey;

        // A country gets a new stock with the first unit of a resource that it doesn't make, and never loses one: so the count tells.
        if (view.StrategicResources.Count < country.StrategicResources.GetResourceCount())
            AddStocks(view, country);

        view.RenewWhenRead(_renew, country);
    }

    private void Renew(GameCountryData view, PlayerCountryData country)
    {
        view.Science = _science.GetCountryScienceGameData(country);
        view.Military = _military.GetCountryMilitaryGameData(country);
        view.SpheresOfInfluence = _spheres.GetCountryGameCountrySpheresOfInfluenceData(country);
    }

    private void AddStocks(GameCountryData view, PlayerCountryData country)
    {
        foreach (var stock in country.StrategicResources)
            if (view.GetStrategicResource(stock.Key) == null
                && _resourcesData.GetGameStrategicResourceData(country.CurrentOwnerPlayerKey ?? "", stock) is { } resource)
                view.AddStrategicResource(resource);
    }
}
