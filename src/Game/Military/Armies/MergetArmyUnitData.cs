/*
 * Presents several unit records that share a key as one unit, starting with the one given to the
 * constructor. Identity, owner and unlocking conditions come from that first unit. Counts and
 * powers are summed from the list at the time of reading, so later changes in the members show
 * through.
 */
using Foundation.Numbers;
using Foundation.Values;
using Game.World.Effects;

namespace Game.Military.Armies;

/// <summary>The units of one kind in several armies, shown as one.</summary>
public sealed class MergetArmyUnitData(IGameArmyUnitData first) : IGameArmyUnitData
{
    /// <summary>
    /// Starts with the first unit, so the means, which divide by its count, have a member to divide
    /// by.
    /// </summary>
    public List<IGameArmyUnitData> MergetUnits { get; } = [first];

    public string Key => first.Key;
    public string Name => first.Name;
    public string Description => first.Description;
    public Picture? Icon => first.Icon;
    public IGameArmyData? OwnerArmy => first.OwnerArmy;
    public string OwnerCountryKey => first.OwnerCountryKey;
    public string OwnerPlayerKey => first.OwnerPlayerKey;
    public string OwnerArmyKey => first.OwnerArmyKey;
    public ConditionsResultsContainerData? ConditionsForUnlockingResult => first.ConditionsForUnlockingResult;

    public int CurrentCount => MergetUnits.Sum(unit => unit.CurrentCount);
    public int AvailableCount => MergetUnits.Sum(unit => unit.AvailableCount);

    /// <summary>The mean of all.</summary>
    public float PricePerUnit => MergetUnits.Sum(unit => unit.PricePerUnit) / MergetUnits.Count;

    /// <inheritdoc cref="PricePerUnit"/>
    public int UpgradeLevel => MergetUnits.Sum(unit => unit.UpgradeLevel) / MergetUnits.Count;

    /// <summary>The sum of all, and not the mean.</summary>
    public ITaggedAdvencedFloat PowerPerUnit => new TaggedAdvencedFloat(Power, addModificatorOnceOnly: true);

    float IBaseArmyUnitData.PowerPerUnit => Power;

    /// <summary>
    /// Not weighted by counts: members with 2 and 3 per unit give 5, however many units stand
    /// behind them.
    /// </summary>
    private float Power => MergetUnits.Sum(unit => unit.PowerPerUnit.Value);

    public bool IsCanMerge(IGameArmyUnitData unit) => unit.Key == Key;

    /// <summary>
    /// A unit with another key is dropped without a sign to the caller.
    /// </summary>
    public void Merge(IGameArmyUnitData unit)
    {
        if (IsCanMerge(unit))
            MergetUnits.Add(unit);
    }

    /// <summary>
    /// Adds the members' own totals, since summed count times summed power would be too much: 10
    /// units at 2 and 10 at 3 make 50, not 20 times 5.
    /// </summary>
    public float GetCurrentTotalPower() => MergetUnits.Sum(unit => unit.GetCurrentTotalPower());

    public float GetCurrentAvailablePower() => MergetUnits.Sum(unit => unit.GetCurrentAvailablePower());

    public float GetMaxPower() => MergetUnits.Sum(unit => unit.GetMaxPower());

    /// <summary>Units are bought for one army, never for several at once.</summary>
    public int GetMaxCountCanBuyed(double money) => 0;
}
