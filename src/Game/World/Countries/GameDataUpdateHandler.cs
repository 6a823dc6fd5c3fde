using Foundation.Services;
using Game.Economy.Productions;
using Game.Economy.Resources;

namespace Game.World.Countries;

/// <summary>Keeps a part of the countries that are played in step with what is saved.</summary>
public interface IGameCountryUpdateHandler : IDisposable
{
    void Init();
}

/// <summary>Keeps everything that is seen of countries in step with what is saved.</summary>
public sealed class GameDataUpdateHandler : IGameCountryUpdateHandler
{
    private IGameArmyUpdateHandler _armies = null!;
    private IGameProductionUpdateHandler _productions = null!;
    private IGameStrategicResourcesUpdateHandler _resources = null!;

    public void Construct(IGameArmyUpdateHandler armies, IGameProductionUpdateHandler productions, IGameStrategicResourcesUpdateHandler resources)
    {
        _armies = armies;
        _productions = productions;
        _resources = resources;
    }

    public void Init()
    {
        _armies.Init();
        _productions.Init();
        _resources.Init();
    }

    public void Dispose()
    {
        _armies.Dispose();
        _productions.Dispose();
        _resources.Dispose();
    }
}

/// <summary>Keeps the resources of countries in step with what is saved.</summary>
public interface IGameStrategicResourcesUpdateHandler : IGameCountryUpdateHandler;

/// <inheritdoc cref="IGameStrategicResourcesUpdateHandler"/>
public sealed class GameStrategicResourcesUpdateHandler : BaseDisposableEventSubscriber, IGameStrategicResourcesUpdateHandler
{
    private IWorldStrategicResourcesManager _resources = null!;
    private IWorldCountriesManager _countries = null!;
    private IStrategicResourcesDataManager _resourcesData = null!;

    public void Construct(IWorldStrategicResourcesManager resources, IWorldCountriesManager countries, IStrategicResourcesDataManager resourcesData)
    {
        _resources = resources;
        _countries = countries;
        _resourcesData = resourcesData;
    }

    public void Init() => EnsureSubscribed();

    protected override void SubscribeToEvents() => _resources.OnCountryResourceUpdated += UpdateResource;

    protected override void UnsubscribeFromEvents() => _resources.OnCountryResourceUpdated -= UpdateResource;

    private void UpdateResource(string countryKey, string resourceKey)
    {
        if (_countries.GetCountryData(countryKey)?.GetStrategicResource(resourceKey) is not { } stock
            || _countries.GetCountryGameData(countryKey) is not { } country)
            return;

        if (country.GetStrategicResource(resourceKey) is { } known)
            known.ChangeResourceCount(stock.Count);
        else if (_resourcesData.GetGameStrategicResourceData(country.CurrentOwnerKey ?? "", stock) is { } resource)
            country.AddStrategicResource(resource);
    }
}
