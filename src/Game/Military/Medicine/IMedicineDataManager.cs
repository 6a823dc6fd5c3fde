using Game.Configuration;

namespace Game.Military.Medicine;

/// <summary>The hospitals of the armies.</summary>
public interface IMedicineDataManager : IRemoteDataManager
{
    IArmyMedicineInfo? GetArmyMedicineInfoByKey(string key);

    /// <returns>None for an army without a hospital.</returns>
    IArmyMedicineInfo? GetArmyMedicineInfoByArmyKey(string armyKey);

    IReadOnlyList<IArmyMedicineInfo> GetAllArmiesMedicineInfo();
}
