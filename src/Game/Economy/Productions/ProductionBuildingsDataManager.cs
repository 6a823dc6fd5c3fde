using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Economy.Upgrades;
using Game.World.Effects;
using Newtonsoft.Json;

namespace Game.Economy.Productions;

/// <summary>The industries of the game, in the order in which every country has them.</summary>
public sealed class ProductionsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }

    /// <summary>How many seconds an industry works for its income.</summary>
    public float DefaultDurationToGetIncomeCapacity { get; set; } = 10;

    public List<ProductionBuildingInfo> Buildings { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => Buildings is { Count: > 0 } && Buildings.TrueForAll(building =>
        building.BuildPrice >= 0 && building.GetAllUpgrades().All(upgrade => upgrade.HasSoundPrices()));
}

/// <summary>The industries of the game.</summary>
public interface IProductionBuildingsDataManager : IRemoteDataManager
{
    IProductionBuildingInfo? GetProductionBuildingInfo(string buildingKey);

    IReadOnlyList<IProductionBuildingInfo> GetAllProductionBuildingsInfo();

    /// <summary>How many seconds an industry works for its income.</summary>
    float GetDurationToGetIncomeCapacity();
}

/// <inheritdoc cref="IProductionBuildingsDataManager"/>
public sealed class ProductionBuildingsDataManager : BaseRemoteDataManager<ProductionsSettingsData>, IProductionBuildingsDataManager
{
    private readonly Dictionary<string, ProductionBuildingInfo> _byKey = [];

    public override string GetSaveFileName() => "ProductionsBuildings.json";

    public IProductionBuildingInfo? GetProductionBuildingInfo(string buildingKey) => _byKey.GetValueOrDefault(buildingKey);

    public IReadOnlyList<IProductionBuildingInfo> GetAllProductionBuildingsInfo() => CurrentSettingsData.Buildings;

    public float GetDurationToGetIncomeCapacity() => CurrentSettingsData.DefaultDurationToGetIncomeCapacity;

    public override void CheckAndUpdatedSettingsData()
    {
        _byKey.Clear();
        foreach (var building in CurrentSettingsData.Buildings)
        {
            building.Icon = Pictures.Get(building.Key, "production");
            building.FullImage = Pictures.Find(building.Key + "_full") ?? building.Icon;
            Pictures.SetIcons(building.GetAllUpgrades());
            _byKey[building.Key] = building;
        }
    }
}

/// <summary>Checks the industries.</summary>
public sealed class ProductionsCheck : ContentCheck
{
    /// <summary>A faster cycle would end more than once in a tick.</summary>
    private const float MostCyclesPerSecond = 20;

    protected override string FileName => "JSON/ProductionsBuildings.json";

    protected override void Check()
    {
        var data = Content.Read<ProductionsSettingsData>(FileName);
        Require(
            data.Buildings.Select(building => building.Key).SequenceEqual(BuildingKeys.Industries),
            FileName,
            "has to hold the six industries in their order");
        Require(data.DefaultDurationToGetIncomeCapacity > 0, nameof(data.DefaultDurationToGetIncomeCapacity), "has to be above 0");

        foreach (var building in data.Buildings)
        {
            Require(building.BuildPrice > 0, building.Key, "needs a price");
            RequireTrack(building.IncomePerSecondUpgrade, UpgradeKeys.ProductionIncome, firstLevel: 0);
            RequireTrack(building.CapacityIncomeUpgrade, UpgradeKeys.ProductionCapacity, firstLevel: 0);
            RequireTrack(building.SpeedIncomeUpgrade, UpgradeKeys.ProductionSpeed, firstLevel: 0);
            Require(
                building.SpeedIncomeUpgrade.UpgradesLevels.TrueForAll(level => level.Value > 0
                    && level.Value < MostCyclesPerSecond * data.DefaultDurationToGetIncomeCapacity),
                building.Key,
                "has a speed that the game can't keep up with");
            RequireText(building.Key, building.Key + "_description");
            RequirePicture(building.Key);

            foreach (var condition in building.ConditionsForUnlocking.Conditions)
                Require(
                    condition is not TargetBuildingConditionInfo and not TargetUpgradeLevelScienceConditionInfo { TargetLevel: > 0 },
                    building.Key,
                    "has a condition that can't be met");
        }
    }
}
