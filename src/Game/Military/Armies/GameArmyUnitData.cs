using Foundation.Numbers;
using Foundation.Values;
using Game.World.Effects;
using Game.World.Records;

namespace Game.Military.Armies;

/// <summary>The units of one kind in an army while a world is played.</summary>
public interface IGameArmyUnitData : IBaseArmyUnitData
{
    string OwnerCountryKey { get; }
    string OwnerPlayerKey { get; }
    string OwnerArmyKey { get; }
    IGameArmyData? OwnerArmy { get; }
    int CurrentCount { get; }
    int UpgradeLevel { get; }

    /// <summary>Those who are neither away nor in hospital.</summary>
    int AvailableCount { get; }

    /// <summary>With everything that makes them stronger.</summary>
    new ITaggedAdvencedFloat PowerPerUnit { get; }

    /// <summary>None when everyone can have them.</summary>
    ConditionsResultsContainerData? ConditionsForUnlockingResult { get; }

    float GetCurrentTotalPower();

    float GetCurrentAvailablePower();

    float GetMaxPower();

    /// <returns>Below 0 when the army holds more units than it should.</returns>
    int GetMaxCountCanBuyed(double money);
}

/// <summary>The units of one kind as everyone sees them. In a country they are those that are saved, so they always show what is true now.</summary>
public class GameArmyUnitData : IGameArmyUnitData
{
    /// <summary>No unit has this level, so their power has to be worked out.</summary>
    private const int Unknown = -1;

    // None for units that stand in no country. They stay as they were put together.
    private readonly GameArmyData? _army;
    private readonly IArmyUnitInfo? _info;

    private PlayerArmyUnitData _unit = new();
    private int _levelOfPower = Unknown;

    // Battles add up thousands of units, and need no more than these two numbers beside the saved ones.
    private float _power;
    private int _wounded;

    public GameArmyUnitData() { }

    /// <summary>The units as they are now, for records of a country as it was.</summary>
    public GameArmyUnitData(IGameArmyUnitData source)
    {
        Key = source.Key;
        Name = source.Name;
        Description = source.Description;
        Icon = source.Icon;
        CurrentCount = source.CurrentCount;
        PricePerUnit = source.PricePerUnit;
        PowerPerUnit = source.PowerPerUnit;
        UpgradeLevel = source.UpgradeLevel;
        AvailableCount = source.AvailableCount;
        ConditionsForUnlockingResult = source.ConditionsForUnlockingResult;
        OwnerCountryKey = source.OwnerCountryKey;
        OwnerPlayerKey = source.OwnerPlayerKey;
        OwnerArmyKey = source.OwnerArmyKey;
        OwnerArmy = source.OwnerArmy;
    }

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

    public ConditionsResultsContainerData? ConditionsForUnlockingResult { get => _army == null ? field : _army.Judge(_info!); init; }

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

    /// <summary>Something outside has made the units stronger or weaker, or sent them to hospital.</summary>
    internal void Refresh() => _levelOfPower = Unknown;

    /// <summary>A copy of the same kind, missiles included.</summary>
    internal virtual GameArmyUnitData Copy() => new(this);

    /// <summary>Only when somebody asks: the world has thousands of units, and few are ever looked at.</summary>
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
