namespace Game.Influence;

/// <summary>Whom the people of a country follow.</summary>
public interface IGameCountrySpheresOfInfluenceData
{
    IReadOnlyList<IGameCountrySphereOfInfluenceData> Religions { get; }
    IReadOnlyList<IGameCountrySphereOfInfluenceData> Cultures { get; }
    IReadOnlyList<IGameCountrySphereOfInfluenceData> Business { get; }
}
