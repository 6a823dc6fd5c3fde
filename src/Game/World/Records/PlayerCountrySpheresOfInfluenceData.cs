namespace Game.World.Records;

/// <summary>Whom the people of a country follow, by the kind of influence.</summary>
public sealed class PlayerCountrySpheresOfInfluenceData : ISavedRecord<PlayerCountrySpheresOfInfluenceData>
{
    public List<PlayerCountrySphereOfInfluenceData> Religions { get; set; } = [];
    public List<PlayerCountrySphereOfInfluenceData> Cultures { get; set; } = [];
    public List<PlayerCountrySphereOfInfluenceData> Businesses { get; set; } = [];

    public PlayerCountrySpheresOfInfluenceData Copy() => new()
    {
        Religions = Religions.CopyAll(),
        Cultures = Cultures.CopyAll(),
        Businesses = Businesses.CopyAll(),
    };
}
