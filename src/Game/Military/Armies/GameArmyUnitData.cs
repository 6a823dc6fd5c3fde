using Foundation.Numbers;
using Foundation.Values;
using Game.World.Effects;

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

/// <inheritdoc cref="IGameArmyUnitData"/>
public class GameArmyUnitData : IGameArmyUnitData
{
    private Func<ITaggedAdvencedFloat>? _findPower;
    private Func<ConditionsResultsContainerData?>? _findConditions;

    public GameArmyUnitData() { }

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

    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public string Description { get; set; } = "";
    public Picture? Icon { get; set; }
    public int CurrentCount { get; set; }
    public float PricePerUnit { get; set; }

    public ITaggedAdvencedFloat PowerPerUnit
    {
        get
        {
            if (_findPower is { } find)
                (_findPower, field) = (null, find());

            return field ??= new TaggedAdvencedFloat();
        }
        set => (_findPower, field) = (null, value);
    }

    public int UpgradeLevel { get; set; }
    public int AvailableCount { get; set; }

    public ConditionsResultsContainerData? ConditionsForUnlockingResult
    {
        get
        {
            if (_findConditions is { } find)
                (_findConditions, field) = (null, find());

            return field;
        }
        set => (_findConditions, field) = (null, value);
    }

    public string OwnerCountryKey { get; set; } = "";
    public string OwnerPlayerKey { get; set; } = "";
    public string OwnerArmyKey { get; set; } = "";
    public IGameArmyData? OwnerArmy { get; set; }

    float IBaseArmyUnitData.PowerPerUnit => PowerPerUnit.Value;

    public float GetCurrentTotalPower() => PowerPerUnit.Value * CurrentCount;

    public float GetCurrentAvailablePower() => PowerPerUnit.Value * AvailableCount;

    public float GetMaxPower() => PowerPerUnit.Value * (OwnerArmy?.GetMaxCountUnits() ?? 0);

    public int GetMaxCountCanBuyed(double money)
    {
        var room = OwnerArmy == null ? 0 : OwnerArmy.GetMaxCountUnits() - OwnerArmy.GetCurrentTotalCountUnits();
        return PricePerUnit > 0 ? (int)Math.Min(Math.Truncate(money / PricePerUnit), room) : room;
    }

    /// <summary>Works these two out when somebody asks for them. The world has thousands of units, and few are ever looked at.</summary>
    internal void FindLater(Func<ITaggedAdvencedFloat> power, Func<ConditionsResultsContainerData?> conditions) =>
        (_findPower, _findConditions) = (power, conditions);

    /// <summary>A copy of the same kind, missiles included.</summary>
    internal virtual GameArmyUnitData Copy() => new(this);
}
