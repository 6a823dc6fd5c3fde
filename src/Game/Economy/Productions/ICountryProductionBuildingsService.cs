using Game.World.Records;

namespace Game.Economy.Productions;

/// <summary>Knows which factories a country may have, and which resource each of them makes.</summary>
public interface ICountryProductionBuildingsService : IDisposable
{
    void GenerateDataFromResources(PlayerCountryData country);

    bool IsBuildingAllowed(string countryKey, string buildingKey);

    bool IsBuildingConstructed(string countryKey, string buildingKey);

    void SetBuildingConstructed(string countryKey, string buildingKey);

    bool IsBuildingConstructedByResourceKey(string countryKey, string resourceKey);
}
