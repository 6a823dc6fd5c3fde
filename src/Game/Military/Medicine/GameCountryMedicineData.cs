using Foundation.Numbers;
using Foundation.Values;

namespace Game.Military.Medicine;

/// <summary>The hospitals of a country while a world is played.</summary>
public interface IGameCountryMedicineData : ICountryMedicineData
{
    new IReadOnlyList<GameArmyMedicineData> ArmiesMedicine { get; }
}

/// <inheritdoc cref="IGameCountryMedicineData"/>
public sealed record GameCountryMedicineData(
    string CountryKey, IReadOnlyList<GameArmyMedicineData> ArmiesMedicine) : IGameCountryMedicineData
{
    IReadOnlyList<IArmyMedicineData> ICountryMedicineData.ArmiesMedicine => ArmiesMedicine;
}

/// <summary>The hospital of one army while a world is played: what it can do, and its patients.</summary>
public interface IGameArmyMedicineData : IArmyMedicineInfo, IArmyMedicineData
{
    new ITaggedAdvencedFloat Capacity { get; }

    /// <summary>In percent.</summary>
    new ITaggedAdvencedFloat ChanceSurviveArmyUnit { get; }

    new IReadOnlyList<GameArmyUnitsMedicineData> ArmyUnitsMedicine { get; }
}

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
    public ITaggedAdvencedFloat Capacity { get; init; } = new TaggedAdvencedFloat(info.Capacity, addModificatorOnceOnly: true);
    public ITaggedAdvencedFloat ChanceSurviveArmyUnit { get; init; } =
        new TaggedAdvencedFloat(info.ChanceSurviveArmyUnit, addModificatorOnceOnly: true);
    public IReadOnlyList<GameArmyUnitsMedicineData> ArmyUnitsMedicine { get; } =
        [.. units?.Select(unit => new GameArmyUnitsMedicineData(unit))
            ?? []];

    int IArmyMedicineInfo.Capacity => (int)Capacity.Value;
    float IArmyMedicineInfo.ChanceSurviveArmyUnit => ChanceSurviveArmyUnit.Value;
    IReadOnlyList<IArmyUnitsMedicineData>? IArmyMedicineData.ArmyUnitsMedicine => ArmyUnitsMedicine.Count == 0 ? null : ArmyUnitsMedicine;
}

/// <summary>The wounded of one kind of unit while a world is played.</summary>
public interface IGameArmyUnitsMedicineData : IArmyUnitsMedicineData;

/// <inheritdoc cref="IGameArmyUnitsMedicineData"/>
public sealed record GameArmyUnitsMedicineData(
    string ArmyUnitKey, string ArmyOwnerKey, int Count, float CurrentHealTime) : IGameArmyUnitsMedicineData
{
    public GameArmyUnitsMedicineData(IArmyUnitsMedicineData source)
        : this(source.ArmyUnitKey, source.ArmyOwnerKey, source.Count, source.CurrentHealTime) { }
}
