using Foundation.Numbers;

namespace Game.Military.Medicine;

/// <summary>The hospital of one army while a world is played: what it can do, and who lies in it.</summary>
public interface IGameArmyMedicineData : IArmyMedicineInfo, IArmyMedicineData
{
    new ITaggedAdvencedFloat Capacity { get; }

    /// <summary>In percent.</summary>
    new ITaggedAdvencedFloat ChanceSurviveArmyUnit { get; }

    new IReadOnlyList<GameArmyUnitsMedicineData> ArmyUnitsMedicine { get; }
}
