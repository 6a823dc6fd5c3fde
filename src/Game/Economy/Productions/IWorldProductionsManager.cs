using Game.World.Records;

namespace Game.Economy.Productions;

/// <summary>Builds and runs the factories of all countries.</summary>
public interface IWorldProductionsManager
{
    event Action<PlayerCountryData>? OnCountryBuildingIncomeChanged;

    event Func<PlayerCountryData, PlayerProductionBuildingData, Task>? OnBuildedProductionBuildingInCountry;

    event Func<PlayerCountryData, PlayerProductionBuildingData, PlayerUpgradeData, Task>? OnUpgradedProductionBuilding;

    event Func<PlayerCountryData, PlayerProductionsData, Task>? OnUpdatedCountryProductions;

    int GetCountCountryProductionsBuildedBuildings(string countryKey);

    /// <summary>How many factories the country has room for.</summary>
    int GetTotalCountCountryProductionsBuildings(string countryKey);

    /// <summary>Money that all factories of a country make in one round.</summary>
    float GetTotalCountryProductionsIncomeCapacity(string countryKey);

    /// <summary>Seconds that a round takes on average; 0 without a factory.</summary>
    float GetCountryProductionsAvarageIncomeCapacityTime(string countryKey);

    IGameProductionsData? GetCountryProductionsGameData(PlayerCountryData country);

    /// <summary>Money per second.</summary>
    float GetTotalCountryProductionsIncomePerSecond(PlayerCountryData country);

    void ResetCountryProduction(string countryKey);

    void Init();

    /// <param name="seconds">Game time since the last call.</param>
    void UpdateAllProductionsBuildingsIncomeTime(float seconds);
}
