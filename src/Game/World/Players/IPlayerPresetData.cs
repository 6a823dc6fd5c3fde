namespace Game.World.Players;

/// <summary>A computer player that was made by hand.</summary>
public interface IPlayerPresetData
{
    string Key { get; }
    string Nickname { get; }
    string BaseCountry { get; }
    string? Leader { get; }
    IReadOnlyList<string> ColonizedCountries { get; }
    string? Color { get; }
}
