using Foundation.Values;
using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Texts;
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

/// <summary>The hospitals of the armies.</summary>
public interface IMedicineDataManager : IRemoteDataManager
{
    IArmyMedicineInfo? GetArmyMedicineInfoByKey(string key);

    /// <returns>None for an army without a hospital.</returns>
    IArmyMedicineInfo? GetArmyMedicineInfoByArmyKey(string armyKey);

    IReadOnlyList<IArmyMedicineInfo> GetAllArmiesMedicineInfo();
}

/// <inheritdoc cref="IMedicineDataManager"/>
public sealed class MedicineDataManager : BaseRemoteDataManager<MedicineSettingsData>, IMedicineDataManager
{
    private readonly Dictionary<string, ArmyMedicineInfo> _byKey = [];
    private readonly Dictionary<string, ArmyMedicineInfo> _byArmy = [];

    public override string GetSaveFileName() => "Medicine.json";

    public IArmyMedicineInfo? GetArmyMedicineInfoByKey(string key) => _byKey.GetValueOrDefault(key);

    public IArmyMedicineInfo? GetArmyMedicineInfoByArmyKey(string armyKey) => _byArmy.GetValueOrDefault(armyKey);

    public IReadOnlyList<IArmyMedicineInfo> GetAllArmiesMedicineInfo() => CurrentSettingsData.ArmiesMedicineSettings;

    public override void CheckAndUpdatedSettingsData()
    {
        _byKey.Clear();
        _byArmy.Clear();
        foreach (var hospital in CurrentSettingsData.ArmiesMedicineSettings)
        {
            hospital.Icon = Pictures.Get(hospital.Key, "medicine");
            _byKey[hospital.Key] = hospital;
            _byArmy[hospital.TargetArmyKey] = hospital;
        }
    }
}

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
            Require(
                hospital is { DurationHealUnits: > 0, CountHealUnits: > 0, Capacity: > 0, ChanceSurviveArmyUnit: > 0 and <= 100 },
                hospital.Key,
                "needs numbers above 0, and a chance of 100 at most");
            RequireText(hospital.Key, $"{LocCategory.ARMY}/{hospital.Key}");
            RequirePicture(hospital.Key);
        }
    }
}
