namespace Game.Military.Medicine;

/// <inheritdoc cref="IGameArmyUnitsMedicineData"/>
public sealed record GameArmyUnitsMedicineData(string ArmyUnitKey, string ArmyOwnerKey, int Count, float CurrentHealTime) : IGameArmyUnitsMedicineData
{
    public GameArmyUnitsMedicineData(IArmyUnitsMedicineData source)
        : this(source.ArmyUnitKey, source.ArmyOwnerKey, source.Count, source.CurrentHealTime) { }
}
