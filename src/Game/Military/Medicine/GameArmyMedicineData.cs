using Foundation.Numbers;
using Foundation.Values;

namespace Game.Military.Medicine;

/// <inheritdoc cref="IGameArmyMedicineData"/>
public sealed class GameArmyMedicineData(IArmyMedicineInfo info, IEnumerable<IArmyUnitsMedicineData>? units) : IGameArmyMedicineData
{
    /// <summary>The same hospital and its wounded, before any modifier.</summary>
    public GameArmyMedicineData(IGameArmyMedicineData source) : this(source, source.ArmyUnitsMedicine) { }

    public string Key { get; } = info.Key;
    public string Name { get; } = info.Name;
    public Picture? Icon { get; } = info.Icon;
    public string TargetArmyKey { get; } = info.TargetArmyKey;
    public string Description { get; } = info.Description;
    public float DurationHealUnits { get; } = info.DurationHealUnits;
    public int CountHealUnits { get; } = info.CountHealUnits;
    public ITaggedAdvencedFloat Capacity { get; } = new TaggedAdvencedFloat(info.Capacity, addModificatorOnceOnly: true);
    public ITaggedAdvencedFloat ChanceSurviveArmyUnit { get; } = new TaggedAdvencedFloat(info.ChanceSurviveArmyUnit, addModificatorOnceOnly: true);
    public IReadOnlyList<GameArmyUnitsMedicineData> ArmyUnitsMedicine { get; } = [.. units?.Select(unit => new GameArmyUnitsMedicineData(unit)) ?? []];

    int IArmyMedicineInfo.Capacity => (int)Capacity.Value;
    float IArmyMedicineInfo.ChanceSurviveArmyUnit => ChanceSurviveArmyUnit.Value;
    IReadOnlyList<IArmyUnitsMedicineData>? IArmyMedicineData.ArmyUnitsMedicine => ArmyUnitsMedicine.Count == 0 ? null : ArmyUnitsMedicine;
}
