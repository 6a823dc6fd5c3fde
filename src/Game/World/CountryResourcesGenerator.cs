using Foundation.Services;
using Game.Economy.Resources;
using Game.Economy.Upgrades;
using Game.NewGame;
using Game.World.Countries;
using Game.World.Records;

namespace Game.World;

/// <summary>Decides which strategic resources the countries of a new world start with. Rich countries get rare ones.</summary>
public sealed partial class CountryResourcesGenerator
{
    /// <summary>A country has six places for factories.</summary>
    private const int MostStartResources = 6;

    /// <summary>Attempts to draw a resource that the country doesn't have yet.</summary>
    private const int DrawsPerResource = 5;

    [Service] private IStrategicResourcesDataManager _resources;
    [Service] private IGameplaySettingsDataManager _gameplaySettings;
    [Service] private ICountriesDataManager _countries;

    /// <summary>Gives a country without resources those that fit its wealth.</summary>
    public void GenerateStartResources(PlayerCountryData country)
    {
        country.StrategicResources.BoostProductionUpgradeData =
            new GameUpgradeData(_resources.GetBoostProductionUpgradeData(), currentLevel: 0);
        foreach (var pair in _resources.GetStartResourcesByBaseIncome(_gameplaySettings.GetBaseIncomePerCountry(country.Key)))
        {
            // There may be fewer resources of a rarity than are asked for.
            var missing = pair.ResourceCount;
            for (var draw = 0; draw < pair.ResourceCount * DrawsPerResource && missing > 0; draw++)
            {
                if (_resources.GetRandomResourcesByRarity(pair.ResourceRarity, 1) is not [var drawn])
                    break;

                if (country.StrategicResources.HasResource(drawn.ResourceKey))
                    continue;

                AddStartResource(country, drawn.ResourceKey);
                missing--;
            }
        }
    }

    /// <summary>Fills the player's places for factories with the industries that his country is known for.</summary>
    public void CompleteStartResources(PlayerCountryData country)
    {
        foreach (var industry in _countries.GetCountrySettingsDataByKey(country.Key)?.OverrideIndustries ?? [])
        {
            if (country.StrategicResources.StartStrategicResources.Count >= MostStartResources)
                return;

            if (industry.ResourceKey.Length > 0 && country.GetStartStrategicResource(industry.ResourceKey) == null)
                AddStartResource(country, industry.ResourceKey);
        }
    }

    /// <summary>Gives the player an empty stock of every other resource, so that he can buy and trade it.</summary>
    public void AddEmptyStocks(PlayerCountryData country)
    {
        foreach (var resource in _resources.GetAllGameStrategicResourcesInfo())
            if (country.GetStrategicResource(resource.Key) == null)
                country.AddStrategicResource(Stock(country, resource.Key, speed: 0, count: 0));
    }

    private void AddStartResource(PlayerCountryData country, string resourceKey)
    {
        if (country.GetStrategicResource(resourceKey) is not { } stock)
            country.AddStrategicResource(stock = Stock(country, resourceKey, speed: 0, count: 0));

        // In an old world the player may have gathered some already. He keeps it.
        stock.ProductionSpeedPerTick = Math.Max(stock.ProductionSpeedPerTick, 1);
        stock.Count = Math.Max(stock.Count, 1);
        country.StrategicResources.AddStartStrategicResource(stock);
    }

    private PlayerGameStrategicResourceData Stock(PlayerCountryData country, string resourceKey, int speed, int count) => new()
    {
        Key = resourceKey,
        ProductionSpeedPerTick = speed,
        Count = count,
        ProductionCooldown = _resources.GetResourceTickCooldown(resourceKey),
        OriginCountryKey = country.Key,
    };
}
