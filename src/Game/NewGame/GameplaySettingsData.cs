using Game.Configuration;
using Newtonsoft.Json;

namespace Game.NewGame;

/// <summary>The balance of the game: incomes, first armies and buildings, difficulties, the speed of the calendar.</summary>
public sealed class GameplaySettingsData : IRemoteConfigsData
{
    public int Version { get; set; }

    /// <summary>For countries that the list of incomes doesn't name.</summary>
    public float StartIncomePerCountry { get; set; }

    /// <summary>Days of the calendar for each second of play.</summary>
    public float TimeMultiplier { get; set; }

    public GameplayArmiesSettingsData? GameplayArmiesSettings { get; set; }
    public GameplayBuildingsSettingsData? GameplayBuildingsSettings { get; set; }

    /// <summary>The second one is chosen until the player chooses another.</summary>
    public List<GameplayDifficultySettingsData>? GameplayDifficultiesSettings { get; set; }

    public ColonizedCountryArmyPriceSettings? DefaultColonizedCountryArmyPriceSettings { get; set; }
    public ColonizedBuildingPrice? DefaultColonizedBuildingPrice { get; set; }
    public List<CountriesIncomeData>? CountriesIncomeData { get; set; }

    [JsonIgnore]
    public bool IsValidate =>
        GameplayArmiesSettings != null
        && GameplayBuildingsSettings != null
        && GameplayDifficultiesSettings != null
        && DefaultColonizedCountryArmyPriceSettings != null
        && DefaultColonizedBuildingPrice != null;
}
