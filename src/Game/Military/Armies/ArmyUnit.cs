using Foundation.Numbers;
using Foundation.Services;
using Foundation.Values;
using Game.Military.Medicine;
using Game.World.Effects;
using Game.World.Records;
using Newtonsoft.Json;

namespace Game.Military.Armies;

/// <summary>The data of one kind of soldiers, drones or tanks, in the catalogue and in an army.</summary>
public interface IBaseArmyUnitData
{
    string Key { get; }
    string Name { get; }
    string Description { get; }
    Picture? Icon { get; }
    float PricePerUnit { get; }
    float PowerPerUnit { get; }
}

/// <summary>A kind of unit of the catalogue.</summary>
public interface IArmyUnitInfo : IBaseArmyUnitData
{
    IReadOnlyList<IArmyUnitUpgradeLevelData> UpgradeLevels { get; }
    ConditionsContainerInfo? ConditionsForUnlocking { get; }

    /// <returns>None when the unit has no such level.</returns>
    IArmyUnitUpgradeLevelData? GetUpgradeLevel(int level);

    /// <summary>All levels up to this one. Each call gives the same list.</summary>
    IReadOnlyList<IArmyUnitUpgradeLevelData> GetUpgradeLevelsUpTo(int targetLevel);
}

/// <inheritdoc cref="IArmyUnitInfo"/>
public class ArmyUnitInfo : IArmyUnitInfo
{
    private readonly Dictionary<int, IReadOnlyList<IArmyUnitUpgradeLevelData>> _levelsUpTo = [];

    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";

    [JsonIgnore]
    public Picture? Icon { get; set; }

    public float PricePerUnit { get; set; }
    public float PowerPerUnit { get; set; }
    public List<ArmyUnitUpgradeLevelData> UpgradeLevels { get; set; } = [];
    public ConditionsContainerInfo? ConditionsForUnlocking { get; set; }

    IReadOnlyList<IArmyUnitUpgradeLevelData> IArmyUnitInfo.UpgradeLevels => UpgradeLevels;

    public IArmyUnitUpgradeLevelData? GetUpgradeLevel(int level) => UpgradeLevels.Find(entry => entry.Level == level);

    public IReadOnlyList<IArmyUnitUpgradeLevelData> GetUpgradeLevelsUpTo(int targetLevel)
    {
        if (!_levelsUpTo.TryGetValue(targetLevel, out var levels))
            _levelsUpTo[targetLevel] = levels = UpgradeLevels.FindAll(entry => entry.Level <= targetLevel);

        return levels;
    }
}

/// <summary>A level of a kind of unit.</summary>
public interface IArmyUnitUpgradeLevelData
{
    int Level { get; }
    float Price { get; }

    /// <summary>Power that each unit gains by the level.</summary>
    float AddPower { get; }

    string Description { get; }
}

/// <inheritdoc cref="IArmyUnitUpgradeLevelData"/>
public sealed class ArmyUnitUpgradeLevelData : IArmyUnitUpgradeLevelData
{
    public int Level { get; set; }
    public float Price { get; set; }
    public float AddPower { get; set; }
    public string Description { get; set; } = "";
}

/// <summary>The units of one kind in an army while a world is played.</summary>
public interface IGameArmyUnitData : IBaseArmyUnitData
{
    string OwnerCountryKey { get; }
    string OwnerPlayerKey { get; }
    string OwnerArmyKey { get; }
    IGameArmyData? OwnerArmy { get; }
    int CurrentCount { get; }
    int UpgradeLevel { get; }

    /// <summary>Units that are neither away nor in hospital.</summary>
    int AvailableCount { get; }

    /// <summary>With everything that makes them stronger.</summary>
    new ITaggedAdvencedFloat PowerPerUnit { get; }

    /// <summary>Null when they need no condition.</summary>
    ConditionsResultsContainerData? ConditionsForUnlockingResult { get; }

    /// <summary>Whether the country can have them by now.</summary>
    bool IsUnlocked { get; }

    float GetCurrentTotalPower();

    float GetCurrentAvailablePower();

    /// <summary>As if they filled the army alone.</summary>
    float GetMaxPower();

    /// <returns>Below 0 when the army holds more units than it should.</returns>
    int GetMaxCountCanBuyed(double money);
}

/// <summary>The units of one kind, for reading. In a country they show the saved ones, so they are always current.</summary>
public class GameArmyUnitData : IGameArmyUnitData
{
    /// <summary>Marks a level whose power isn't worked out yet: no unit has it.</summary>
    private const int Unknown = -1;

    private readonly IArmyUnitInfo? _info;

    // Null for units outside of any country, which never change.
    private GameArmyData? _army;

    private PlayerArmyUnitData _unit = new();
    private int _levelOfPower = Unknown;

    // Battles add up thousands of units, and only need these two numbers beside the saved ones.
    private float _power;
    private int _wounded;

    public GameArmyUnitData() { }

    internal GameArmyUnitData(GameArmyData army, PlayerArmyUnitData unit, IArmyUnitInfo info)
    {
        (_army, _unit, _info) = (army, unit, info);
        Name = info.Name;
        Description = info.Description;
        PricePerUnit = info.PricePerUnit;
        OwnerArmy = army;
    }

    public string Key { get => _unit.Key; init => _unit.Key = value; }
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public Picture? Icon { get; set; }
    public int CurrentCount { get => _unit.TotalCount; init => _unit.TotalCount = value; }
    public float PricePerUnit { get; set; }

    public ITaggedAdvencedFloat PowerPerUnit
    {
        get
        {
            WorkOut();
            return field ??= new TaggedAdvencedFloat();
        }
        set => (field, _power) = (value, value.Value);
    }

    public int UpgradeLevel { get => _unit.UpgradeLevel; init => _unit.UpgradeLevel = value; }

    /// <remarks>To be set after <see cref="CurrentCount"/>.</remarks>
    public int AvailableCount
    {
        get
        {
            WorkOut();
            return Available;
        }
        init => _wounded = CurrentCount - value;
    }

    public ConditionsResultsContainerData? ConditionsForUnlockingResult { get => _army == null ? field : _army.Judge(_info!); set; }

    public bool IsUnlocked => _army?.IsOpenTo(_info!) ?? ConditionsForUnlockingResult?.GetFinalResult() != false;

    public string OwnerCountryKey { get => _unit.OwnerCountryKey; init => _unit.OwnerCountryKey = value; }
    public string OwnerPlayerKey { get => _unit.OwnerPlayerKey; init => _unit.OwnerPlayerKey = value; }
    public string OwnerArmyKey { get => _unit.OwnerArmyKey; init => _unit.OwnerArmyKey = value; }
    public IGameArmyData? OwnerArmy { get; set; }

    float IBaseArmyUnitData.PowerPerUnit => PowerPerUnit.Value;

    private int Available => Math.Max(_unit.GetCountInOwnerCountry() - _wounded, 0);

    public float GetCurrentTotalPower()
    {
        WorkOut();
        return _power * CurrentCount;
    }

    public float GetCurrentAvailablePower()
    {
        WorkOut();
        return _power * Available;
    }

    public float GetMaxPower()
    {
        WorkOut();
        return _power * (OwnerArmy?.GetMaxCountUnits() ?? 0);
    }

    public int GetMaxCountCanBuyed(double money)
    {
        var room = OwnerArmy == null ? 0 : OwnerArmy.GetMaxCountUnits() - OwnerArmy.GetCurrentTotalCountUnits();
        return PricePerUnit > 0 ? (int)Math.Min(Math.Truncate(money / PricePerUnit), room) : room;
    }

    /// <summary>The country has new units of this kind.</summary>
    internal void Follow(PlayerArmyUnitData unit) => (_unit, _levelOfPower) = (unit, Unknown);

    /// <summary>The power of the units, or the number of their wounded, has changed.</summary>
    internal void Refresh() => _levelOfPower = Unknown;

    /// <summary>The units as they are now, for records of a country as it was.</summary>
    internal GameArmyUnitData Copy(GameArmyData army)
    {
        WorkOut();
        var copy = (GameArmyUnitData)MemberwiseClone();
        (copy._army, copy._unit, copy.OwnerArmy) = (null, _unit.Copy(), army);
        copy.ConditionsForUnlockingResult = ConditionsForUnlockingResult;
        return copy;
    }

    /// <summary>Only for copies: the army manager removes units of a country.</summary>
    internal void Lose(int count) => _unit.TotalCount -= count;

    /// <summary>Worked out when it is first read: the world has thousands of units, and few are ever shown.</summary>
    private void WorkOut()
    {
        if (_levelOfPower != _unit.UpgradeLevel && _army != null)
            WorkOut(_army);
    }

    private void WorkOut(GameArmyData army)
    {
        _levelOfPower = _unit.UpgradeLevel;
        _wounded = army.CountWounded(_unit);
        PowerPerUnit = army.GetPowerOf(_unit, _info!);
    }
}

/// <summary>What the rules make of an army: how strong its units are, which can be hired, and for how many there is room.</summary>
public sealed partial class ArmyRules
{
    [Service] private IArmiesDataManager _armiesData;
    [Service] private IWorldArmyManager _armies;
    [Service] private IWorldArmiesModificatorsProvider _modificators;
    [Service] private IWorldMedicineManager _medicine;
    [Service] private IWorldConditionsManager _conditions;

    /// <summary>How many units have room; on the map, how many objects.</summary>
    public int GetRoom(PlayerCountryData country, PlayerArmyData army) =>
        _armiesData.GetArmyInfo(army.Key) is IWorldMapArmyInfo onMap ? onMap.MaxCount : _armies.GetArmyMaxCount(country, army);

    /// <summary>The power from the catalogue, with the bought levels and all bonuses of the army.</summary>
    public ITaggedAdvencedFloat GetPower(PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit, IArmyUnitInfo info)
    {
        var power = info.PowerPerUnit;
        foreach (var level in info.GetUpgradeLevelsUpTo(unit.UpgradeLevel))
            power += level.AddPower;

        return _modificators.GetArmyUnitsPowerWithModificators(country.CurrentOwnerPlayerKey ?? "", country.Key, army.Key, power);
    }

    public int CountWounded(PlayerCountryData country, PlayerArmyData army, PlayerArmyUnitData unit) =>
        _medicine.GetCountryArmyUnitsMedicineData(country.Key, army.Key, unit.Key)?.Count ?? 0;

    public bool IsOpenTo(PlayerCountryData country, IArmyUnitInfo info) =>
        info.ConditionsForUnlocking is not { } conditions || _conditions.AreFulfilled(conditions, country.Key);

    /// <returns>Null when such units need no condition.</returns>
    public ConditionsResultsContainerData? Judge(PlayerCountryData country, IArmyUnitInfo info) =>
        info.ConditionsForUnlocking is { Conditions.Count: > 0 } conditions
            ? _conditions.GetConditionsResults(_conditions.GenerateConditionsContainerGameData(conditions, playerKey: null, country.Key))
            : null;
}
