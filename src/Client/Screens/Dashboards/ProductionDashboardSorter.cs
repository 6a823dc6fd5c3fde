using Engine.Widgets.Sorting;
using Engine.Widgets.Views;
using Game.Economy.Productions;
using Game.Economy.Resources;
using Game.Texts;
using Geography;

namespace Client.Screens.Dashboards;

/// <summary>Sorts the table of all factories by the title that is clicked.</summary>
public sealed class ProductionDashboardSorter : BaseSorter<DataView<IGameProductionBuildingData>>
{
    private IWorldStrategicResourcesManager _resources = null!;
    private ICountriesLocalization _countriesTexts = null!;
    private IProductionLocalization _productionTexts = null!;
    private Lazy<WorldMap> _map = null!;

    public required SortButton CountryNameSort { get; init; }
    public required SortButton RegionNameSort { get; init; }
    public required SortButton FactoryNameSort { get; init; }
    public required SortButton IncomePerSecSort { get; init; }
    public required SortButton ResourcesIncomeSort { get; init; }

    public void Construct(
        IWorldStrategicResourcesManager resources, ICountriesLocalization countriesTexts, IProductionLocalization productionTexts, Lazy<WorldMap> map)
    {
        _resources = resources;
        _countriesTexts = countriesTexts;
        _productionTexts = productionTexts;
        _map = map;
    }

    protected override void WhenCreated()
    {
        Listen(CountryNameSort, factory => _countriesTexts.GetCountryNameLocalization(factory.CountryOwnerKey));
        Listen(RegionNameSort, factory => _map.Value.FindByKey(factory.CountryOwnerKey)?.Continent);
        Listen(FactoryNameSort, factory => _productionTexts.GetProductionName(factory.Name));
        Listen(IncomePerSecSort, factory => factory.IsBuilded ? factory.CurrentIncomePerSecond : 0);
        Listen(ResourcesIncomeSort, ResourcesPerSecond);
    }

    private void Listen<TKey>(SortButton title, Func<IGameProductionBuildingData, TKey> key) =>
        title.OnClicked += ascending => SortBy(row => row.Data is { } factory ? key(factory) : default, ascending);

    private float ResourcesPerSecond(IGameProductionBuildingData factory)
    {
        var seconds = _resources.GetResourceProductionCooldown(factory.ResourceKey);
        return seconds > 0 ? _resources.GetResourceIncomePerTick(factory.ResourceKey, factory.CountryOwnerKey) / seconds : 0;
    }
}
