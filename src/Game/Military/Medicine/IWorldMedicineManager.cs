using Game.World.Records;

namespace Game.Military.Medicine;

/// <summary>Heals the wounded.</summary>
public interface IWorldMedicineManager
{
    void Init();

    void GenerateNewMedicineToCountry(PlayerCountryData country);

    IArmyUnitsMedicineData? GetCountryArmyUnitsMedicineData(string countryKey, string armyKey, string unitKey);
}
