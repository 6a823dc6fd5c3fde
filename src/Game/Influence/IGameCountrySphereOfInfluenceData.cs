namespace Game.Influence;

/// <summary>Somebody's followers in one country.</summary>
public interface IGameCountrySphereOfInfluenceData : ISphereOfInfluenceData
{
    string CountryKey { get; }
}
