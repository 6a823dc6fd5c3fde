using Game.Economy.Upgrades;

namespace Game.Military.Armies;

/// <summary>An army of a country while a world is played.</summary>
public interface IGameArmyData : IBaseArmyData
{
    IReadOnlyList<IGameArmyUnitData> Units { get; }

    /// <summary>How many units the army can hold; on the map, how many objects. For units it is <see cref="GetMaxCountUnits"/>.</summary>
    int MaxCount { get; }

    string OwnerCountryKey { get; set; }
    string OwnerPlayerKey { get; set; }
    IReadOnlyList<IGameUpgradeData> Upgrades { get; }

    /// <returns>None when the army has no such unit, or is made of several armies.</returns>
    GameArmyUnitData? GetUnit(string unitKey);

    /// <summary>As if each kind of unit filled the army alone.</summary>
    float GetMaxPower();

    float GetCurrentTotalPower();

    /// <summary>The power of those who can fight now.</summary>
    float GetCurrentAvailablePower();

    int GetMaxCountUnits();

    int GetCurrentTotalCountUnits();

    int GetCurrentAvailableCountUnits();

    void SetMaxCount(int count);

    int GetUnlockedUnitsCount();

    IEnumerable<IGameArmyUnitData> GetUnlockedUnits();

    /// <returns>Below 0 when the army holds more units than it should.</returns>
    int GetAvailableUnitsCountToBuy();
}
