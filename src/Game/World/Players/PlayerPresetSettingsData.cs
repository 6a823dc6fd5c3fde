namespace Game.World.Players;

/// <inheritdoc cref="IPlayerPresetData"/>
public sealed class PlayerPresetSettingsData : IPlayerPresetData
{
    public string Key { get; set; } = "";
    public string Nickname { get; set; } = "";
    public string BaseCountry { get; set; } = "";
    public string? Leader { get; set; }
    public List<string> ColonizedCountries { get; set; } = [];
    public string? Color { get; set; }

    IReadOnlyList<string> IPlayerPresetData.ColonizedCountries => ColonizedCountries;
}
