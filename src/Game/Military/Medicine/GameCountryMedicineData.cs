namespace Game.Military.Medicine;

/// <inheritdoc cref="IGameCountryMedicineData"/>
public sealed record GameCountryMedicineData(string CountryKey, IReadOnlyList<GameArmyMedicineData> ArmiesMedicine) : IGameCountryMedicineData
{
    IReadOnlyList<IArmyMedicineData> ICountryMedicineData.ArmiesMedicine => ArmiesMedicine;
}
