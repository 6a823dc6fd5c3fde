using Foundation.Values;
using Newtonsoft.Json;

namespace Game.Military.Medicine;

/// <inheritdoc cref="IArmyMedicineInfo"/>
public sealed class ArmyMedicineInfo : IArmyMedicineInfo
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public string TargetArmyKey { get; set; } = "";
    public string Description { get; set; } = "";
    public float DurationHealUnits { get; set; }
    public int CountHealUnits { get; set; }
    public int Capacity { get; set; }
    public float ChanceSurviveArmyUnit { get; set; }

    [JsonIgnore]
    public Picture? Icon { get; set; }
}
