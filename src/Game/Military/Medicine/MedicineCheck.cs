using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Texts;

namespace Game.Military.Medicine;

/// <summary>Checks the hospitals.</summary>
public sealed class MedicineCheck : ContentCheck
{
    protected override string FileName => "JSON/Medicine.json";

    protected override void Check()
    {
        var hospitals = Content.Read<MedicineSettingsData>(FileName).ArmiesMedicineSettings;
        RequireUnique(hospitals.Select(hospital => hospital.TargetArmyKey));
        foreach (var hospital in hospitals)
        {
            Require(hospital.Key == ArmyKeys.Hospital(hospital.TargetArmyKey), hospital.Key, "has to be called after its army");
            RequireKnown(hospital.Key, hospital.TargetArmyKey, ArmyKeys.All, "Armies.json");
            Require(hospital is { DurationHealUnits: > 0, CountHealUnits: > 0, Capacity: > 0, ChanceSurviveArmyUnit: > 0 and <= 100 }, hospital.Key, "needs numbers above 0, and a chance of 100 at most");
            RequireText(hospital.Key, $"{LocCategory.ARMY}/{hospital.Key}");
            RequirePicture(hospital.Key);
        }
    }
}
