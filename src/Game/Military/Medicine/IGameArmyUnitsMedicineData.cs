namespace Game.Military.Medicine;

/// <summary>The wounded of one kind of unit while a world is played.</summary>
public interface IGameArmyUnitsMedicineData : IArmyUnitsMedicineData;
