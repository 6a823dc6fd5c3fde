using Foundation.Numbers;
using Foundation.Values;
using Game.Economy.Upgrades;
using Game.Military.War;
using Game.World.Effects;
using Game.World.Records;
using Newtonsoft.Json;

namespace Game.Military.Armies;

/// <summary>What every view of an army shows.</summary>
public interface IBaseArmyData
{
    string Key { get; }
    ArmyType ArmyType { get; }
    string Name { get; }
    string Description { get; }
    Picture? Icon { get; }
}

/// <summary>The kinds of armies.</summary>
public enum ArmyType
{
    Soldiers = 0,
    Drones = 1,
    Tanks = 2,

    /// <summary>No army is of this kind any more.</summary>
    Defence = 3,
    RocketSystem = 4,
    AirDeffense = 5,
    Submarine = 6,
}

/// <summary>An army of the catalogue.</summary>
public interface IArmyInfo : IBaseArmyData
{
    /// <summary>How many units fit into it before anything raises it.</summary>
    int MaxUnitsCount { get; }

    IReadOnlyList<IArmyUnitInfo> Units { get; }
    IReadOnlyList<IUpgradeData> Upgrades { get; }

    IUpgradeData? GetCountryArmyUpgrade(string upgradeKey);
}

/// <inheritdoc cref="IArmyInfo"/>
public abstract class ArmyInfo : IArmyInfo
{
    public string Key { get; set; } = "";
    public ArmyType ArmyType { get; set; }
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";

    [JsonIgnore]
    public Picture? Icon { get; set; }

    public int MaxUnitsCount { get; set; }
    public List<ArmyUnitInfo> Units { get; set; } = [];
    public List<UpgradeData> Upgrades { get; set; } = [];

    IReadOnlyList<IArmyUnitInfo> IArmyInfo.Units => Units;
    IReadOnlyList<IUpgradeData> IArmyInfo.Upgrades => Upgrades;

    /// <summary>Whether no price is below 0, and no unit weakens its army.</summary>
    public virtual bool HasSoundNumbers() =>
        Upgrades.TrueForAll(upgrade => upgrade.HasSoundPrices())
        && Units.TrueForAll(unit => unit is { PricePerUnit: >= 0, PowerPerUnit: >= 0 }
            && unit.UpgradeLevels.TrueForAll(level => level.Price >= 0));

    public IUpgradeData? GetCountryArmyUpgrade(string upgradeKey) => Upgrades.Find(upgrade => upgrade.Key == upgradeKey);
}

/// <summary>An army that fights in numbers and is never seen on the map.</summary>
public interface IAbstractArmyInfo : IArmyInfo;

/// <inheritdoc cref="IAbstractArmyInfo"/>
public sealed class AbstractArmyInfo : ArmyInfo, IAbstractArmyInfo;

/// <summary>An army of a country while a world is played.</summary>
public interface IGameArmyData : IBaseArmyData
{
    IReadOnlyList<IGameArmyUnitData> Units { get; }

    /// <summary>How many units the army can hold; on the map, how many objects. For units it is <see cref="GetMaxCountUnits"/>.</summary>
    int MaxCount { get; }

    string OwnerCountryKey { get; }
    string OwnerPlayerKey { get; }
    IReadOnlyList<IGameUpgradeData> Upgrades { get; }

    /// <returns>None when the army has no such unit, or is made of several armies.</returns>
    GameArmyUnitData? GetUnit(string unitKey);

    /// <summary>As if each kind of unit filled the army alone.</summary>
    float GetMaxPower();

    float GetCurrentTotalPower();

    /// <summary>The power of the units that can fight now.</summary>
    float GetCurrentAvailablePower();

    int GetMaxCountUnits();

    int GetCurrentTotalCountUnits();

    int GetCurrentAvailableCountUnits();

    void SetMaxCount(int count);

    int GetUnlockedUnitsCount();

    IEnumerable<IGameArmyUnitData> GetUnlockedUnits();

    /// <returns>Below 0 when the army holds more units than it should.</returns>
    int GetAvailableUnitsCountToBuy();

    /// <summary>How many more units find room. Those in hospital keep their places.</summary>
    int GetFreePlaces() => Math.Max(GetMaxCountUnits() - GetCurrentTotalCountUnits(), 0);
}

/// <summary>An army for reading. In a country it shows the saved one, so it is always current.</summary>
public abstract class GameArmyData : IGameArmyData
{
    // Null for an army outside of any country, which never changes.
    private readonly PlayerCountryData? _country;
    private readonly ArmyRules? _rules;

    private List<GameUpgradeData> _upgrades = [];
    private int? _maxCount;

    protected GameArmyData(PlayerArmyData army) => Army = army;

    protected GameArmyData(PlayerCountryData country, PlayerArmyData army, IArmyInfo info, ArmyRules rules) : this(army)
    {
        (_country, _rules) = (country, rules);
        Name = info.Name;
        Description = info.Description;
        ArmyType = info.ArmyType;
        Icon = info.Icon;
    }

    public string Key { get => Army.Key; init => Army.Key = value; }
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public ArmyType ArmyType { get; set; }

    /// <summary>In the order of the saved army. Each kind stands here once.</summary>
    public List<GameArmyUnitData> Units { get; private set; } = [];

    public int MaxCount { get => _maxCount ??= _rules?.GetRoom(_country!, Army) ?? 0; init => _maxCount = value; }
    public Picture? Icon { get; set; }
    public string OwnerCountryKey { get => Army.OwnerCountryKey; init => Army.OwnerCountryKey = value; }
    public string OwnerPlayerKey { get => Army.OwnerPlayerKey; init => Army.OwnerPlayerKey = value; }

    public List<GameUpgradeData> Upgrades
    {
        get
        {
            foreach (var track in _upgrades)
                track.CurrentUpgradeLevel = Army.GetCountryArmyUpgrade(track.Key)?.CurrentUpgradeLevel ?? track.CurrentUpgradeLevel;

            return _upgrades;
        }
    }

    /// <summary>The record that is saved.</summary>
    protected PlayerArmyData Army { get; private set; }

    IReadOnlyList<IGameArmyUnitData> IGameArmyData.Units => Units;
    IReadOnlyList<IGameUpgradeData> IGameArmyData.Upgrades => Upgrades;

    /// <summary>An army of its own with the same units, for records of a country as it was.</summary>
    public static GameArmyData Clone(GameArmyData army)
    {
        var copy = (GameArmyData)army.MemberwiseClone();
        copy.Army = army.Army.Copy();
        copy._maxCount = army.MaxCount;
        copy._upgrades = army.Upgrades.ConvertAll(upgrade => new GameUpgradeData(upgrade));
        copy.Units = army.Units.ConvertAll(unit => unit.Copy(copy));
        return copy;
    }

    /// <summary>The army as a strike would leave it.</summary>
    public static GameArmyData After(CountryArmyBattleResultData strike)
    {
        var army = Clone(strike.CountryArmy.BaseArmy);
        foreach (var unit in strike.GetAllBaseUnitsBattleResults())
            army.GetUnit(unit.Unit.Key)?.Lose(unit.FinalLosses);

        return army;
    }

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

    public void SetUpgrades(List<GameUpgradeData>? upgrades) => _upgrades = upgrades ?? [];

    public void AddUpgrade(GameUpgradeData upgrade) => _upgrades.Add(upgrade);

    public GameUpgradeData? GetUpgrade(string upgradeKey) => Upgrades.Find(upgrade => upgrade.Key == upgradeKey);

    public void ClearUpgrades() => _upgrades.Clear();

    public void SetMaxCount(int count) => _maxCount = count;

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

    public IEnumerable<IGameArmyUnitData> GetUnlockedUnits() => Units.Where(unit => unit.IsUnlocked);

    /// <summary>The country has a new army of this kind.</summary>
    internal void Follow(PlayerArmyData army)
    {
        Army = army;
        Refresh();
    }

    /// <summary>The power, the size or the bonuses of the army have changed.</summary>
    internal void Refresh()
    {
        _maxCount = null;
        foreach (var unit in Units)
            unit.Refresh();
    }

    internal ITaggedAdvencedFloat GetPowerOf(PlayerArmyUnitData unit, IArmyUnitInfo info) => _rules!.GetPower(_country!, Army, unit, info);

    internal int CountWounded(PlayerArmyUnitData unit) => _rules!.CountWounded(_country!, Army, unit);

    internal ConditionsResultsContainerData? Judge(IArmyUnitInfo info) => _rules!.Judge(_country!, info);

    internal bool IsOpenTo(IArmyUnitInfo info) => _rules!.IsOpenTo(_country!, info);
}

/// <summary>An army that fights in numbers only.</summary>
public interface IGameAbstractArmyData : IGameArmyData;

/// <inheritdoc cref="IGameAbstractArmyData"/>
public sealed class GameAbstractArmyData : GameArmyData, IGameAbstractArmyData
{
    public GameAbstractArmyData() : base(new PlayerAbstractArmyData()) { }

    internal GameAbstractArmyData(
        PlayerCountryData country, PlayerArmyData army, IArmyInfo info, ArmyRules rules) : base(country, army, info, rules) { }
}
