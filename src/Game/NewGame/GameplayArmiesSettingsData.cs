using Game.World.Countries;

namespace Game.NewGame;

/// <summary>The armies that countries start with.</summary>
public sealed class GameplayArmiesSettingsData
{
    /// <summary>The first three are soldiers, drones and tanks.</summary>
    public List<string> DefaultPlayerBaseCountryArmy { get; set; } = [];

    public List<string> DefaultPlayerColonazideCountryArmy { get; set; } = [];
    public CountryArmyDataPreset DefaultAIPlayerBaseCountryArmyPreset { get; set; } = new();
    public CountryArmyDataPreset DefaultAIPlayerColonizedCountryAIArmyPreset { get; set; } = new();
    public CountryArmyDataPreset DefaultMainPlayerBaseCountryArmyPreset { get; set; } = new();
    public CountryArmyDataPreset DefaultMainPlayerColonizedCountryArmyPreset { get; set; } = new();

    /// <summary>From the poorest countries to the richest.</summary>
    public List<ArmyPowerSettings> ArmyPowerSettings { get; set; } = [];
}
