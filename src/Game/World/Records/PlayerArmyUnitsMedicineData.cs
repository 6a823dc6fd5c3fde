using Game.Military.Medicine;

namespace Game.World.Records;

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
