namespace Game.Military.Medicine;

/// <summary>Who lies in the hospitals of a country.</summary>
public interface ICountryMedicineData
{
    string CountryKey { get; }

    /// <summary>Null when no army has a hospital.</summary>
    IReadOnlyList<IArmyMedicineData>? ArmiesMedicine { get; }
}
