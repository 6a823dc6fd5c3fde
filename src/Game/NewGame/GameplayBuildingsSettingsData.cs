namespace Game.NewGame;

/// <summary>The buildings that countries start with.</summary>
public sealed class GameplayBuildingsSettingsData
{
    public List<string> DefaultPlayerBaseCountryBuildings { get; set; } = [];
    public List<string> DefaultPlayerColonizedCountryBuildings { get; set; } = [];
}
