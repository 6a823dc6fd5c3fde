using Game.Configuration;

namespace Game.World.Buildings;

/// <summary>Says how far an industry may be raised in a country.</summary>
public interface IUpgradeLimitsDataManager : IRemoteDataManager
{
    int GetCapacityUpgradeLimit(string countryKey, string buildingKey);

    int GetSpeedUpgradeLimit(string countryKey, string buildingKey);
}
