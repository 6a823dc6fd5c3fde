using Game.Military.Medicine;

namespace Game.World.Records;

/// <inheritdoc cref="ICountryMedicineData"/>
public sealed class PlayerCountryMedicineData : ICountryMedicineData, ISavedRecord<PlayerCountryMedicineData>
{
    public PlayerCountryMedicineData() { }

    public PlayerCountryMedicineData(ICountryMedicineData source)
    {
        CountryKey = source.CountryKey;
        ArmiesMedicine = [.. (source.ArmiesMedicine ?? []).Select(army => new PlayerAmyMedicineData(army))];
    }

    public string CountryKey { get; set; } = "";
    public List<PlayerAmyMedicineData> ArmiesMedicine { get; set; } = [];

    IReadOnlyList<IArmyMedicineData>? ICountryMedicineData.ArmiesMedicine => ArmiesMedicine.Count == 0 ? null : [.. ArmiesMedicine];

    public PlayerCountryMedicineData Copy() => new(this);
}

/// <inheritdoc cref="IArmyMedicineData"/>
public sealed class PlayerAmyMedicineData : IArmyMedicineData
{
    public PlayerAmyMedicineData() { }

    public PlayerAmyMedicineData(IArmyMedicineData source)
    {
        Key = source.Key;
        TargetArmyKey = source.TargetArmyKey;
        ArmyUnitsMedicine = [.. (source.ArmyUnitsMedicine ?? []).Select(units => new PlayerArmyUnitsMedicineData(units))];
    }

    public string Key { get; set; } = "";
    public string TargetArmyKey { get; set; } = "";
    public List<PlayerArmyUnitsMedicineData> ArmyUnitsMedicine { get; set; } = [];

    IReadOnlyList<IArmyUnitsMedicineData>? IArmyMedicineData.ArmyUnitsMedicine =>
        ArmyUnitsMedicine.Count == 0 ? null : [.. ArmyUnitsMedicine];
}

/// <inheritdoc cref="IArmyUnitsMedicineData"/>
public sealed class PlayerArmyUnitsMedicineData : IArmyUnitsMedicineData
{
    public PlayerArmyUnitsMedicineData() { }

    public PlayerArmyUnitsMedicineData(IArmyUnitsMedicineData source)
    {
        ArmyUnitKey = source.ArmyUnitKey;
        ArmyOwnerKey = source.ArmyOwnerKey;
        Count = source.Count;
        CurrentHealTime = source.CurrentHealTime;
    }

    public string ArmyUnitKey { get; set; } = "";
    public string ArmyOwnerKey { get; set; } = "";
    public int Count { get; set; }
    public float CurrentHealTime { get; set; }
}
