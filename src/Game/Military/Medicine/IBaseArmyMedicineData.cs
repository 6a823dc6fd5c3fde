namespace Game.Military.Medicine;

/// <summary>A hospital and the army that it heals.</summary>
public interface IBaseArmyMedicineData
{
    string Key { get; }
    string TargetArmyKey { get; }
}
