using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Military.Medicine;

/// <summary>The hospitals of the armies.</summary>
public sealed class MedicineSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<ArmyMedicineInfo> ArmiesMedicineSettings { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate =>
        ArmiesMedicineSettings is { Count: > 0 }
        && ArmiesMedicineSettings.TrueForAll(hospital => hospital is
        {
            DurationHealUnits: > 0, CountHealUnits: >= 0, Capacity: >= 0, ChanceSurviveArmyUnit: >= 0 and <= 100,
        });
}
