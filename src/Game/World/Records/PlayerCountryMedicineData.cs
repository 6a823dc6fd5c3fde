using Game.Military.Medicine;

namespace Game.World.Records;

/// <inheritdoc cref="ICountryMedicineData"/>
public sealed class PlayerCountryMedicineData : ICountryMedicineData, ISavedRecord<PlayerCountryMedicineData>
{
    public PlayerCountryMedicineData() { }

    public PlayerCountryMedicineData(ICountryMedicineData source)
    {
        CountryKey = source.CountryKey;
        ArmiesMedicine = [.. (source.ArmiesMedicine ?? []).Select(army => new PlayerAmyMedicineData(army))];
    }

    public string CountryKey { get; set; } = "";
    public List<PlayerAmyMedicineData> ArmiesMedicine { get; set; } = [];

    IReadOnlyList<IArmyMedicineData>? ICountryMedicineData.ArmiesMedicine => ArmiesMedicine.Count == 0 ? null : [.. ArmiesMedicine];

    public PlayerCountryMedicineData Copy() => new(this);
}
