using Game.Configuration;

namespace Game.Military.Medicine;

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
