/*
 * Adds a stock limit to an army unit; the copying constructor takes it along, so Copy keeps both
 * the type and the limit.
 */
namespace Game.Military.Armies;

/// <inheritdoc cref="IMissileGameArmyUnitData"/>
public sealed class MissileGameArmyUnitData : GameArmyUnitData, IMissileGameArmyUnitData
{
    public MissileGameArmyUnitData() { }

    public MissileGameArmyUnitData(IMissileGameArmyUnitData source) : base(source) => MaxCount = source.MaxCount;

    public int MaxCount { get; set; }

    public int GetMaxCountCanBuyed() => MaxCount - CurrentCount;

    internal override GameArmyUnitData Copy() => new MissileGameArmyUnitData(this);
}
