/*
 * Combines armies with the same key into one read-only view for display. Identity comes from the
 * first member, while powers and unit counts are summed over the list when asked for. Fill it
 * through the constructor or Init, then through Merge, which checks the key, or AddArmy, which
 * doesn't. Units regroups the members' units by key into MergetArmyUnitData, which does for units
 * what the army class does for armies. Without members, texts are empty and sums are zero.
 */
using Foundation.Numbers;
using Foundation.Values;
using Game.Economy.Upgrades;
using Game.World.Effects;

namespace Game.Military.Armies;

/// <summary>The same army of several countries, shown as one. It follows its members, and can't be changed.</summary>
public sealed class MergetGameArmyData : IGameArmyData
{
    /// <summary>
    /// Null until SetMaxCount is called; from then on it takes precedence over the limit of the
    /// first army.
    /// </summary>
    private int? _maxCount;

    public MergetGameArmyData() { }

    /// <summary>
    /// Null leaves the list empty, and the first army given to Merge then decides the kind.
    /// </summary>
    public MergetGameArmyData(IGameArmyData? first) => Init(first);

    public string Key => First?.Key ?? "";
    public ArmyType ArmyType => First?.ArmyType ?? default;
    public string Name => First?.Name ?? "";
    public string Description => First?.Description ?? "";
    public Picture? Icon => First?.Icon;

    /// <summary>That of the first army, not the sum.</summary>
    public int MaxCount => _maxCount ?? First?.MaxCount ?? 0;

    public string OwnerCountryKey => First?.OwnerCountryKey ?? "";
    public string OwnerPlayerKey => First?.OwnerPlayerKey ?? "";
    public List<IGameArmyData> MergetArmies { get; private set; } = [];

    /// <summary>Built again by each call: read it once for each refresh.</summary>
    public IReadOnlyList<IGameArmyUnitData> Units
    {
        get
        {
            // One group per key, in order of first appearance: armies with units a, b and b, c
            // give a, b, c, where b holds two members.
            var merged = new List<MergetArmyUnitData>();
            foreach (var army in MergetArmies)
            {
                foreach (var unit in army.Units)
                {
                    // A group already there takes the unit; otherwise the unit founds a new group
                    // and lends it its name, icon and owner.
                    if (merged.Find(known => known.IsCanMerge(unit)) is { } known)
                        known.Merge(unit);
                    else
                        merged.Add(new MergetArmyUnitData(unit));
                }
            }

            return merged;
        }
    }

    /// <summary>
    /// Tracks are not grouped as units are: the same track in two armies appears twice.
    /// </summary>
    public IReadOnlyList<IGameUpgradeData> Upgrades => [.. MergetArmies.SelectMany(army => army.Upgrades)];

    /// <summary>
    /// Null while there are no members, which is why the properties that read it carry fallbacks.
    /// </summary>
    private IGameArmyData? First => MergetArmies.FirstOrDefault();

    /// <summary>
    /// An army replaces the earlier members with a new list; null keeps them as they are.
    /// </summary>
    public void Init(IGameArmyData? first) => MergetArmies = first == null ? MergetArmies : [first];

    public bool IsCanMerge(IGameArmyData army) => army.Key == First?.Key;

    /// <summary>Armies of another kind stay out.</summary>
    public void Merge(IGameArmyData army)
    {
        // The test for an empty list has to stand here, because IsCanMerge compares with the first
        // army's key and finds none to match.
        if (First == null || IsCanMerge(army))
            AddArmy(army);
    }

    /// <summary>
    /// Skips the key check, so the caller answers for adding only armies of the same kind.
    /// </summary>
    public void AddArmy(IGameArmyData army) => MergetArmies.Add(army);

    /// <summary>
    /// Finds nothing, whatever the key: the merged units are no GameArmyUnitData. Look for them in
    /// Units instead.
    /// </summary>
    public GameArmyUnitData? GetUnit(string unitKey) => null;

    public float GetMaxPower() => MergetArmies.Sum(army => army.GetMaxPower());

    public float GetCurrentTotalPower() => MergetArmies.Sum(army => army.GetCurrentTotalPower());

    public float GetCurrentAvailablePower() => MergetArmies.Sum(army => army.GetCurrentAvailablePower());

    public int GetMaxCountUnits() => MaxCount;

    public int GetCurrentTotalCountUnits() => MergetArmies.Sum(army => army.GetCurrentTotalCountUnits());

    public int GetCurrentAvailableCountUnits() => MergetArmies.Sum(army => army.GetCurrentAvailableCountUnits());

    /// <summary>
    /// Also changes the results of GetMaxCountUnits and GetAvailableUnitsCountToBuy, which read
    /// MaxCount. The member armies keep their own limits.
    /// </summary>
    public void SetMaxCount(int count) => _maxCount = count;

    /// <summary>
    /// Counts kinds of units, not soldiers: a kind that three countries have counts once.
    /// </summary>
    public int GetUnlockedUnitsCount() => GetUnlockedUnits().Count();

    public IEnumerable<IGameArmyUnitData> GetUnlockedUnits() => Units.Where(unit => unit.IsUnlocked);

    public int GetAvailableUnitsCountToBuy() => MaxCount - GetCurrentAvailableCountUnits();
}

/// <summary>The units of one kind in several armies, shown as one.</summary>
public sealed class MergetArmyUnitData(IGameArmyUnitData first) : IGameArmyUnitData
{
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
    /// <summary>
    /// Only the first unit is asked, so the order in which armies were added decides which
    /// country's unlocking counts.
    /// </summary>
    public bool IsUnlocked => first.IsUnlocked;

    public int CurrentCount => MergetUnits.Sum(unit => unit.CurrentCount);
    public int AvailableCount => MergetUnits.Sum(unit => unit.AvailableCount);

    /// <summary>The mean of all.</summary>
    public float PricePerUnit => MergetUnits.Sum(unit => unit.PricePerUnit) / MergetUnits.Count;

    /// <inheritdoc cref="PricePerUnit"/>
    public int UpgradeLevel => MergetUnits.Sum(unit => unit.UpgradeLevel) / MergetUnits.Count;

    /// <summary>The sum of all, and not the mean.</summary>
    public ITaggedAdvencedFloat PowerPerUnit => new TaggedAdvencedFloat(Power, addModificatorOnceOnly: true);

    /// <summary>
    /// Gives users of the base interface the same sum as a plain number.
    /// </summary>
    float IBaseArmyUnitData.PowerPerUnit => Power;

    private float Power => MergetUnits.Sum(unit => unit.PowerPerUnit.Value);

    public bool IsCanMerge(IGameArmyUnitData unit) => unit.Key == Key;

    /// <summary>
    /// Units with another key are ignored, which keeps the summed counts to one kind.
    /// </summary>
    public void Merge(IGameArmyUnitData unit)
    {
        if (IsCanMerge(unit))
            MergetUnits.Add(unit);
    }

    /// <summary>
    /// Sums the members' totals, so that each count meets only the power of its own country.
    /// </summary>
    public float GetCurrentTotalPower() => MergetUnits.Sum(unit => unit.GetCurrentTotalPower());

    public float GetCurrentAvailablePower() => MergetUnits.Sum(unit => unit.GetCurrentAvailablePower());

    public float GetMaxPower() => MergetUnits.Sum(unit => unit.GetMaxPower());

    /// <summary>Units are bought for one army, never for several at once.</summary>
    public int GetMaxCountCanBuyed(double money) => 0;
}
