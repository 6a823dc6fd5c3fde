/*
 * Describes a list of shop items in three lengths. Name gives the proper name of a single item and
 * otherwise falls back to Count, which groups items by the term from KindOf; List writes the names
 * from NameOf country by country. BestBuyButton takes its verb from Name and its explanation from
 * List. Construct has to supply the world before any of them.
 */
using Client.Views;
using Client.Views.Facts;
using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Economy.Shops;
using Game.Influence;
using Game.Military.Armies;

namespace Client.Widgets;

/// <summary>Puts into words what is bought together.</summary>
public sealed class CartWords
{
    /// <summary>
    /// Limits the lines of countries in List, not the names within a line.
    /// </summary>
    private const int MostNames = 8;

    private WorldSources _world = null!;

    public void Construct(WorldSources world) => _world = world;

    /// <summary>Titanium Works: Speed; 3 factories, 2 banks</summary>
    public string Name(IReadOnlyList<CountryShopItemData> items) => items is [var only] && NameOf(only) is { } name ? name : Count(items);

    /// <summary>3 factories, 2 banks</summary>
    public string Count(IReadOnlyList<CountryShopItemData> items) => string.Join(
        ", ",
        items.GroupBy(KindOf).Select(kind => _world.Say(kind.Key, Figures.Whole(kind.Count()))));

    /// <summary>A line for each country: Cuba: Sugar Mill, National Bank</summary>
    public string List(IReadOnlyList<CountryShopItemData> items)
    {
        // Distinct merges equal names: three levels of one building in a country are named once.
        // Countries stand in the order in which they first appear among the items.
        var lines = items.GroupBy(item => item.CountryKey)
            .Select(there => $"{_world.Texts.GetCountryNameLocalization(there.Key)}: {string.Join(", ", there.Select(NameOf).Distinct())}")
            .ToList();
        // Eight countries fill eight lines. Ten give eight lines and a ninth that counts the other
        // two.
        return string.Join('\n', lines.Count <= MostNames ? lines : [.. lines.Take(MostNames), _world.Say(Terms.AndMoreCountries, Figures.Whole(lines.Count - MostNames))]);
    }

    /// <summary>
    /// The term is also the key by which Count groups, so items with the same term are added up.
    /// The arms with a fixed key must stay above the general arm of their type, or banks would
    /// count as buildings and temples as preachers.
    /// </summary>
    private static string KindOf(CountryShopItemData item) => item switch
    {
        CountryProductionBuildingShopItemData => Terms.CountOfFactories,
        CountryProductionUpgradeShopItemData => Terms.CountOfFactoryLevels,
        CountryBuildingUpgradeShopItemData { BuildingKey: BuildingKeys.Bank } => Terms.CountOfBanks,
        CountryBuildingUpgradeShopItemData => Terms.CountOfBuildings,
        CountrySphereOfInfluenceUpgradeShopItemData { UpgradeKey: UpgradeKeys.CountReligionBuildings } => Terms.CountOfNewTemples,
        CountrySphereOfInfluenceUpgradeShopItemData => Terms.CountOfPreachers,
        PlayerUpgradeShopItemData => Terms.CountOfUpgrades,
        _ => Terms.CountOfLevels,
    };

    /// <summary>
    /// Null means that no name was found; for a single item, Name then writes the count instead.
    /// </summary>
    private string? NameOf(CountryShopItemData item) => item switch
    {
        CountryProductionBuildingShopItemData factory => NameOfFactory(factory.CountryKey, factory.BuildingKey),
        CountryProductionUpgradeShopItemData level => NameOfLevel(level),
        CountryBuildingUpgradeShopItemData building => _world.Buildings.GetBuildingInfo(building.BuildingKey)?.Name,
        PlayerUpgradeShopItemData upgrade => _world.UpgradeOf(upgrade.UpgradeKey) is { } track ? UpgradeFacts.Name.Read(_world, track) : null,
        ArmyUnitUpgradeShopItemData unit => _world.Texts.GetArmyUnitName(unit.UnitKey),
        CountrySphereOfInfluenceUpgradeShopItemData faith =>
            _world.Say(faith.UpgradeKey == UpgradeKeys.CountReligionBuildings ? Terms.Temple : Terms.Preachers),
        _ => null,
    };

    /// <summary>Titanium Works: Speed</summary>
    private string? NameOfLevel(CountryProductionUpgradeShopItemData level) =>
        _world.Productions.GetCountryProductionBuildingGameData(level.CountryKey, level.BuildingKey) is { } factory
        && FactoryFacts.Tracks.FirstOrDefault(track => track.KeyOf(factory) == level.UpgradeKey) is { } track
            ? _world.Say(Terms.LevelOfFactory, FactoryFacts.Name.Read(_world, factory), _world.Say(track.Term))
            : null;

    /// <summary>
    /// Null if the country has no data for this building.
    /// </summary>
    private string? NameOfFactory(string country, string building) =>
        _world.Productions.GetCountryProductionBuildingGameData(country, building) is { } factory ? FactoryFacts.Name.Read(_world, factory) : null;
}
