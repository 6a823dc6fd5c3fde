using Foundation.Services;
using Game.Economy.Resources;

namespace Game.World.Countries;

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
