namespace Game.Military.Medicine;

/// <summary>The patients in the hospitals of a country.</summary>
public interface ICountryMedicineData
{
    string CountryKey { get; }

    /// <summary>Null when no army has a hospital.</summary>
    IReadOnlyList<IArmyMedicineData>? ArmiesMedicine { get; }
}

/// <summary>The wounded of one army.</summary>
public interface IArmyMedicineData : IBaseArmyMedicineData
{
    /// <summary>Null when the army has no units that could be wounded.</summary>
    IReadOnlyList<IArmyUnitsMedicineData>? ArmyUnitsMedicine { get; }
}

/// <summary>A hospital and the army that it heals.</summary>
public interface IBaseArmyMedicineData
{
    string Key { get; }
    string TargetArmyKey { get; }
}

/// <summary>The wounded of one kind of unit.</summary>
public interface IArmyUnitsMedicineData
{
    string ArmyUnitKey { get; }
    string ArmyOwnerKey { get; }
    int Count { get; }

    /// <summary>Seconds since the healing began.</summary>
    float CurrentHealTime { get; }
}
