using Game.Configuration;

namespace Game.Economy.Productions;

/// <summary>The industries of the game.</summary>
public interface IProductionBuildingsDataManager : IRemoteDataManager
{
    IProductionBuildingInfo? GetProductionBuildingInfo(string buildingKey);

    IReadOnlyList<IProductionBuildingInfo> GetAllProductionBuildingsInfo();

    /// <summary>How many seconds an industry works for its income.</summary>
    float GetDurationToGetIncomeCapacity();
}
