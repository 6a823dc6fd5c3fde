namespace Game.Military.Medicine;

/// <summary>The wounded of one army.</summary>
public interface IArmyMedicineData : IBaseArmyMedicineData
{
    /// <summary>Null when the army has no units that could be wounded.</summary>
    IReadOnlyList<IArmyUnitsMedicineData>? ArmyUnitsMedicine { get; }
}
