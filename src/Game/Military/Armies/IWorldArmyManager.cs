using Foundation.Numbers;
using Game.World.Records;

namespace Game.Military.Armies;

/// <summary>The armies of all countries.</summary>
public interface IWorldArmyManager
{
    event Action<PlayerData, PlayerCountryData, PlayerArmyData, PlayerArmyUnitData>? OnUpdatedPlayerCountryArmyUnit;

    event Action<PlayerData, PlayerCountryData, PlayerWorldMapArmyData>? OnAddedWorldMapArmyToPlayerCountry;

    event Action<PlayerData, PlayerCountryData, PlayerArmyData, PlayerUpgradeData>? OnUpgradedLevelPlayerCountryArmy;

    event Action<PlayerCountryData, PlayerArmiesData>? OnGeneratedNewCountryArmies;

    event Action<PlayerData, PlayerCountryData, PlayerArmyData, PlayerArmyUnitData>? OnUpgradedLevelPlayerCountryArmyUnit;

    /// <summary>Gives a country that has changed hands the armies of its new owner.</summary>
    void GenerateArmiesToColonizedCountry(string countryKey, string ownerKey);

    int GetArmyMaxCount(PlayerCountryData country, PlayerArmyData army);

    /// <summary>With everything that makes the unit stronger now.</summary>
    ITaggedAdvencedFloat GetArmyUnitPowerPerUnit(PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit, IArmyUnitInfo info);

    IGameArmyData? GetGameArmyData(string countryKey, string armyKey);

    IGameArmyData? GetGameArmyData(PlayerCountryData country, PlayerArmyData? army);

    /// <summary>One army of each kind, made of those of all the player's countries.</summary>
    List<MergetGameArmyData> GetPlayerTotalAllArmiesMergeData(PlayerData player);

    void UpdateOwnerCountryArmyCapacity(PlayerCountryData country);

    void Init();
}
