using Game.Configuration;
using Game.Economy.Upgrades;

namespace Game.Economy.Productions;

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
