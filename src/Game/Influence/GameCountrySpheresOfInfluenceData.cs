namespace Game.Influence;

/// <inheritdoc cref="IGameCountrySpheresOfInfluenceData"/>
public sealed class GameCountrySpheresOfInfluenceData : IGameCountrySpheresOfInfluenceData
{
    public GameCountrySpheresOfInfluenceData() { }

    public GameCountrySpheresOfInfluenceData(IGameCountrySpheresOfInfluenceData source)
    {
        Religions = [.. source.Religions];
        Cultures = [.. source.Cultures];
        Business = [.. source.Business];
    }

    public List<IGameCountrySphereOfInfluenceData> Religions { get; set; } = [];
    public List<IGameCountrySphereOfInfluenceData> Cultures { get; set; } = [];
    public List<IGameCountrySphereOfInfluenceData> Business { get; set; } = [];

    IReadOnlyList<IGameCountrySphereOfInfluenceData> IGameCountrySpheresOfInfluenceData.Religions => [.. Religions];
    IReadOnlyList<IGameCountrySphereOfInfluenceData> IGameCountrySpheresOfInfluenceData.Cultures => [.. Cultures];
    IReadOnlyList<IGameCountrySphereOfInfluenceData> IGameCountrySpheresOfInfluenceData.Business => [.. Business];
}
