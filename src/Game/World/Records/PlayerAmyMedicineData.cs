using Game.Military.Medicine;

namespace Game.World.Records;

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

    IReadOnlyList<IArmyUnitsMedicineData>? IArmyMedicineData.ArmyUnitsMedicine => ArmyUnitsMedicine.Count == 0 ? null : [.. ArmyUnitsMedicine];
}
