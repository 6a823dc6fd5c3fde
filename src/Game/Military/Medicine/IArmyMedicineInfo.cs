using Foundation.Values;

namespace Game.Military.Medicine;

/// <summary>The hospital of one army.</summary>
public interface IArmyMedicineInfo : IBaseArmyMedicineData
{
    string Name { get; }
    Picture? Icon { get; }

    /// <summary>Seconds until the next units are healed.</summary>
    float DurationHealUnits { get; }

    int CountHealUnits { get; }
    int Capacity { get; }

    /// <summary>In percent.</summary>
    float ChanceSurviveArmyUnit { get; }

    string Description { get; }
}
