using Foundation.Values;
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

/// <inheritdoc cref="IGameArmyData"/>
public abstract class GameArmyData : IGameArmyData
{
    protected GameArmyData() { }

    protected GameArmyData(GameArmyData source)
    {
        Key = source.Key;
        Name = source.Name;
        Description = source.Description;
        ArmyType = source.ArmyType;
        Icon = source.Icon;
        OwnerCountryKey = source.OwnerCountryKey;
        OwnerPlayerKey = source.OwnerPlayerKey;
        MaxCount = source.MaxCount;
        Upgrades = [.. source.Upgrades.Select(upgrade => new GameUpgradeData(upgrade))];
        foreach (var unit in source.Units)
        {
            var copy = unit.Copy();
            copy.OwnerArmy = this;
            AddUnit(copy);
        }
    }

    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public ArmyType ArmyType { get; set; }

    /// <summary>In the order of the saved army. Each kind stands here once.</summary>
    public List<GameArmyUnitData> Units { get; } = [];

    public int MaxCount { get; set; }
    public Picture? Icon { get; set; }
    public string OwnerCountryKey { get; set; } = "";
    public string OwnerPlayerKey { get; set; } = "";
    public List<GameUpgradeData> Upgrades { get; private set; } = [];

    IReadOnlyList<IGameArmyUnitData> IGameArmyData.Units => Units;
    IReadOnlyList<IGameUpgradeData> IGameArmyData.Upgrades => Upgrades;

    /// <summary>An army of its own with the same units, for records of a country as it was.</summary>
    public static GameArmyData Clone(GameArmyData army) =>
        army is GameWorldMapArmyData onMap ? new GameWorldMapArmyData(onMap) : new GameAbstractArmyData(army);

    public void AddUnit(GameArmyUnitData unit) => Units.Add(unit);

    public GameArmyUnitData? GetUnit(string unitKey)
    {
        foreach (var unit in Units)
            if (unit.Key == unitKey)
                return unit;

        return null;
    }

    /// <summary>Takes the place of the unit with the same key.</summary>
    public void UpdateUnit(GameArmyUnitData unit)
    {
        var index = Units.FindIndex(known => known.Key == unit.Key);
        if (index >= 0)
            Units[index] = unit;
    }

    public void SetUpgrades(List<GameUpgradeData>? upgrades) => Upgrades = upgrades ?? [];

    public void AddUpgrade(GameUpgradeData upgrade) => Upgrades.Add(upgrade);

    public GameUpgradeData? GetUpgrade(string upgradeKey) => Upgrades.Find(upgrade => upgrade.Key == upgradeKey);

    public void ClearUpgrades() => Upgrades.Clear();

    public void SetMaxCount(int count) => MaxCount = count;

    public virtual int GetMaxCountUnits() => MaxCount;

    public float GetMaxPower()
    {
        var power = 0f;
        foreach (var unit in Units)
            power += unit.GetMaxPower();

        return power;
    }

    public float GetCurrentTotalPower()
    {
        var power = 0f;
        foreach (var unit in Units)
            power += unit.GetCurrentTotalPower();

        return power;
    }

    public float GetCurrentAvailablePower()
    {
        var power = 0f;
        foreach (var unit in Units)
            power += unit.GetCurrentAvailablePower();

        return power;
    }

    public int GetCurrentTotalCountUnits()
    {
        var count = 0;
        foreach (var unit in Units)
            count += unit.CurrentCount;

        return count;
    }

    public int GetCurrentAvailableCountUnits()
    {
        var count = 0;
        foreach (var unit in Units)
            count += unit.AvailableCount;

        return count;
    }

    public int GetAvailableUnitsCountToBuy() => GetMaxCountUnits() - GetCurrentAvailableCountUnits();

    public int GetUnlockedUnitsCount() => GetUnlockedUnits().Count();

    public IEnumerable<IGameArmyUnitData> GetUnlockedUnits() => Units.Where(unit => unit.ConditionsForUnlockingResult?.GetFinalResult() != false);
}

/// <summary>An army that fights in numbers only.</summary>
public interface IGameAbstractArmyData : IGameArmyData;

/// <inheritdoc cref="IGameAbstractArmyData"/>
public sealed class GameAbstractArmyData : GameArmyData, IGameAbstractArmyData
{
    public GameAbstractArmyData() { }

    public GameAbstractArmyData(GameArmyData source) : base(source) { }
}
