using Game.Configuration;
using Game.Economy.Upgrades;

namespace Game.Economy.Productions;

/// <inheritdoc cref="IProductionBuildingsDataManager"/>
public sealed class ProductionBuildingsDataManager : BaseRemoteDataManager<ProductionsSettingsData>, IProductionBuildingsDataManager
{
    private readonly Dictionary<string, ProductionBuildingInfo> _byKey = [];

    private IGamePictures _pictures = null!;

    public void Construct(IGamePictures pictures) => _pictures = pictures;

    public override string GetSaveFileName() => "ProductionsBuildings.json";

    public IProductionBuildingInfo? GetProductionBuildingInfo(string buildingKey) => _byKey.GetValueOrDefault(buildingKey);

    public IReadOnlyList<IProductionBuildingInfo> GetAllProductionBuildingsInfo() => CurrentSettingsData.Buildings;

    public float GetDurationToGetIncomeCapacity() => CurrentSettingsData.DefaultDurationToGetIncomeCapacity;

    public override void CheckAndUpdatedSettingsData()
    {
        _byKey.Clear();
        foreach (var building in CurrentSettingsData.Buildings)
        {
            building.Icon = _pictures.Get(building.Key, "production");
            building.FullImage = _pictures.Find(building.Key + "_full") ?? building.Icon;
            _pictures.SetIcons(building.GetAllUpgrades());
            _byKey[building.Key] = building;
        }
    }
}
