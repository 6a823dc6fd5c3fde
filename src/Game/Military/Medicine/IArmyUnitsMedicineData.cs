namespace Game.Military.Medicine;

/// <summary>The wounded of one kind of unit.</summary>
public interface IArmyUnitsMedicineData
{
    string ArmyUnitKey { get; }
    string ArmyOwnerKey { get; }
    int Count { get; }

    /// <summary>Seconds since the healing began.</summary>
    float CurrentHealTime { get; }
}
