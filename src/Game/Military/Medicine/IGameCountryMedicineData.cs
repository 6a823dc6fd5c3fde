namespace Game.Military.Medicine;

/// <summary>The hospitals of a country while a world is played.</summary>
public interface IGameCountryMedicineData : ICountryMedicineData
{
    new IReadOnlyList<GameArmyMedicineData> ArmiesMedicine { get; }
}
