using Game.World.Records;

namespace Game.World.Buildings;

/// <summary>Upgrades and destroys the buildings of countries, and keeps what they do active for the owner.</summary>
public interface IWorldBuildingsManager
{
    event Action<PlayerCountryData, PlayerBuildingData>? OnUpgradedBuildingInCountry;

    event Action<PlayerData, PlayerCountryData, PlayerBuildingData>? OnUpgradedBuildingInPlayerCountry;

    event Action<PlayerCountryData, PlayerBuildingData>? OnDestroyedBuildingInCountry;

    event Action<PlayerData, PlayerCountryData, PlayerBuildingData>? OnDestroyedBuildingInPlayerCountry;

    event Action<PlayerCountryData, PlayerBuildingData>? OnUpdatedBuildingInCountry;

    event Action<PlayerData, PlayerCountryData, PlayerBuildingData>? OnUpdatedBuildingInPlayerCountry;

    /// <summary>Makes everything active that the buildings of a world do. Has to be called once for every world that is played.</summary>
    void Init();

    void UpgradeBuildingInCountry(string countryKey, string buildingKey);

    void UpgradeBuildingInCountry(string countryKey, string buildingKey, string ownerKey);

    void DestroyBuildingInCountry(string countryKey, string buildingKey, string ownerKey);

    /// <summary>Clears what stands in a country and gives it other buildings, for the one who owns it now.</summary>
    void ReplaceCountryBuildings(string countryKey, List<PlayerBuildingData> buildings);

    PlayerBuildingData? GetCountryBuildingData(string countryKey, string buildingKey);

    PlayerBuildingData? GetCountryBuildingData(string countryKey, string buildingKey, string buildingOwnerKey);

    bool IsCountryBuildingCanUpgrade(string countryKey, string buildingKey);

    bool IsCountryBuildingCanUpgrade(string countryKey, string buildingKey, string ownerKey);

    bool IsBuildingCanUpgrade(string buildingKey, int currentUpgradeLevel);

    bool IsCountryBuildingCanUpgrade(PlayerBuildingData building);

    List<PlayerBuildingData> GetAllCountryBuildings(string countryKey);

    List<PlayerBuildingData> GetAllCountryOwnerBuildings(string countryKey);

    List<PlayerBuildingData> GetAllCountryOwnerBuildings(string countryKey, string ownerKey);

    List<IGameBuildingData> GetAllCountryOwnerGameBuildingsData(string countryKey, string ownerKey);

    List<IGameBuildingData> GetMainCountryOwnerGameBuildingsData(string countryKey);

    List<IGameBuildingData> GetAllCountrySpheresOfInfluenceOwnerGameBuildingsData(string countryKey, string ownerKey);
}
