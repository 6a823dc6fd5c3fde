using Foundation.Numbers;
using Game.Economy.Upgrades;
using Game.Military.War;
using Game.NewGame.CustomGames;
using Game.World.Records;

namespace Game.Military.Armies;

/// <summary>
/// The armies of all countries. Nobody else changes how many units they have and how good these are. Everybody sees it at once in
/// <see cref="IGameArmyData"/>, and hears of changed numbers in a later step of the main thread.
/// </summary>
public interface IWorldArmyManager : ICustomDataHandler
{
    /// <summary>Something about the armies of this player is new. All other events tell what.</summary>
    event Action<PlayerData>? OnUpdatedPlayerArmy;

    event Action<PlayerData, PlayerCountryData, PlayerArmyData>? OnUpdatedPlayerCountryArmy;

    event Action<PlayerData, PlayerCountryData, PlayerArmyData, PlayerArmyUnitData>? OnUpdatedPlayerCountryArmyUnit;

    event Action<PlayerData, PlayerCountryData, PlayerArmyData, PlayerUpgradeData>? OnUpgradedLevelPlayerCountryArmy;

    event Action<PlayerData, PlayerCountryData, PlayerArmyData, PlayerArmyUnitData>? OnUpgradedLevelPlayerCountryArmyUnit;

    event Action<PlayerData, PlayerCountryData, PlayerWorldMapArmyData>? OnAddedWorldMapArmyToPlayerCountry;

    /// <summary>The number is what was asked for; an army never has fewer than 0 units.</summary>
    event Action<PlayerData, PlayerCountryData, PlayerArmyData, PlayerArmyUnitData, int>? OnAddedArmyUnitsToPlayerCountryArmy;

    /// <summary>Tells the armies that the country had.</summary>
    event Action<PlayerCountryData, PlayerArmiesData>? OnDestroyedCountryArmies;

    event Action<PlayerCountryData, PlayerArmiesData>? OnGeneratedNewCountryArmies;

    /// <param name="addCount">Below 0 it takes units away. Capacity plays no part here: whoever buys has to heed it.</param>
    void AddArmyUnitsToPlayerCountryArmy(string playerKey, string countryKey, string armyKey, string unitKey, int addCount);

    /// <inheritdoc cref="AddArmyUnitsToPlayerCountryArmy(string, string, string, string, int)"/>
    void AddArmyUnitsToPlayerCountryArmy(PlayerData player, PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData armyUnit, int addCount);

    void RemoveArmyUnitsToPlayerCountryArmy(string playerKey, string countryKey, string armyKey, string unitKey, int removeCount);

    /// <summary>More or fewer objects on the map.</summary>
    void AddWorldMapArmyToPlayerCountryArmy(string playerKey, string countryKey, string armyKey, int addCount);

    /// <summary>Makes units of one kind better in all countries of the player. It is paid.</summary>
    void UpgradePlayerCountryArmyUnit(string playerKey, string countryKey, string armyKey, string armyUnitKey);

    /// <summary>Raises a track of one country's army. It is paid.</summary>
    void UpgradePlayerCountryArmy(string playerKey, string countryKey, string armyKey, string upgradeKey);

    void DestroyAllCountryArmy(string countryKey);

    /// <summary>Gives a country that has changed hands the armies of its new owner.</summary>
    void GenerateArmiesToColonizedCountry(string countryKey, string playerOwnerKey);

    PlayerArmyData? GetPlayerCountryArmyData(string countryKey, string armyKey);

    PlayerArmyUnitData? GetArmyUnitsFromPlayerCountryArmy(string countryKey, string armyKey, string unitKey);

    PlayerUpgradeData? GetPlayerCountryArmyUpgradeData(string countryKey, string armyKey, string upgradeKey);

    /// <summary>
    /// Takes the fallen of a battle out of the armies. Hospitals save some first, and note them in the results. Reinforcements are
    /// missing in the countries that sent them.
    /// </summary>
    void RemoveBattleLossesCountryArmy(string targetPlayerKey, string targetCountryKey, IReadOnlyList<CountryArmyBattleResultData> armiesBattlesResults);

    /// <summary>Takes fired missiles out of the stocks of both sides.</summary>
    void RemoveLossesMissilesCountryArmy(MissilesBattleResultData missilesBattleResult);

    /// <returns>None for an army that isn't in the catalogue. The same record answers as long as the world is played.</returns>
    IGameArmyData? GetGameArmyData(string countryKey, string armyKey);

    /// <inheritdoc cref="GetGameArmyData(string, string)"/>
    IGameArmyData? GetGameArmyData(PlayerCountryData country, PlayerArmyData? army);

    /// <returns>None when the units can't become that good.</returns>
    IArmyUnitUpgradeLevelData? GetArmyUnitUpgradeLevelData(string armyUnitKey, int targetLevel);

    /// <returns>None when the army can't be raised so far.</returns>
    IUpgradeLeveData? GetArmyUpgradeLevelData(string armyKey, string upgradeKey, int targetLevel);

    /// <summary>All levels of a track that are reached at this one.</summary>
    IReadOnlyList<IUpgradeLeveData> GetArmyUpgradesLevelsData(string armyKey, string upgradeKey, int targetLevel);

    /// <summary>Says nothing about a next level: who sells one looks for it by <see cref="GetArmyUnitUpgradeLevelData"/>.</summary>
    bool IsCountryArmyUnitCanUpgrade(string countryKey, string armyKey, string armyUnitKey);

    /// <inheritdoc cref="IsCountryArmyUnitCanUpgrade"/>
    bool IsCountryArmyCanUpgrade(string countryKey, string armyKey, string upgradeKey);

    /// <summary>One army of each kind, made of those of all the player's countries.</summary>
    List<MergetGameArmyData> GetPlayerTotalAllArmiesMergeData(PlayerData player);

    /// <inheritdoc cref="GetPlayerTotalAllArmiesMergeData"/>
    MergetGameArmyData GetPlayerTotalArmyMergeData(PlayerData player, string targetArmyKey);

    /// <summary>The power of all the player's armies everywhere, without a list of them. Missiles meet nobody in battle, so they don't count.</summary>
    float GetPlayerTotalPower(PlayerData player);

    int GetCountryArmyReinforcementsCapacity(string playerKey, string countryKey, string armyKey);

    /// <summary>With everything that makes the unit stronger now.</summary>
    ITaggedAdvencedFloat GetArmyUnitPowerPerUnit(PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData armyUnit, IArmyUnitInfo armyUnitInfo);

    /// <summary>The losses of the player at this computer are divided by it. Above 1 only where a custom game wants it.</summary>
    int GetPlayerLossesMul();

    /// <summary>How many units the army may hold now. Colonies make room in all countries of their owner.</summary>
    int GetArmyMaxCount(PlayerCountryData country, PlayerArmyData army);

    /// <summary>The owner of this home has won or lost a country, so all his armies have other room.</summary>
    void UpdateOwnerCountryArmyCapacity(PlayerCountryData ownerCountry);

    bool HasCountrySubmarine(string countryKey);

    /// <summary>Whatever this action does to the numbers of units, nobody hears of it.</summary>
    void WithoutNotify(Action action);
}
