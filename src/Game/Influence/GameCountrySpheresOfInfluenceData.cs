using Foundation.Values;

namespace Game.Influence;

/// <summary>Whom the people of a country follow.</summary>
public interface IGameCountrySpheresOfInfluenceData
{
    IReadOnlyList<IGameCountrySphereOfInfluenceData> Religions { get; }
    IReadOnlyList<IGameCountrySphereOfInfluenceData> Cultures { get; }
    IReadOnlyList<IGameCountrySphereOfInfluenceData> Business { get; }
}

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

/// <summary>Somebody's followers in one country.</summary>
public interface IGameCountrySphereOfInfluenceData : ISphereOfInfluenceData
{
    string CountryKey { get; }
    Picture? Icon { get; }
    SphereOfInfluenceType SpheresOfInfluenceType { get; }
}

/// <summary>Somebody's followers.</summary>
public interface ISphereOfInfluenceData
{
    string Key { get; }
    string Name { get; }

    /// <summary>The player whom they follow.</summary>
    string OwnerKey { get; }

    int CountFollowers { get; }
}
