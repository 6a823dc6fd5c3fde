using Game.Configuration;
using Game.World.Countries;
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

    /// <summary>The second one is chosen by default.</summary>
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

/// <summary>How strong the first three armies of a country are at one level of wealth.</summary>
public sealed class ArmyPowerSettings
{
    public int SoldiersPower { get; set; }
    public int DronesPower { get; set; }
    public int TanksPower { get; set; }
}

/// <summary>The buildings that countries start with.</summary>
public sealed class GameplayBuildingsSettingsData
{
    public List<string> DefaultPlayerBaseCountryBuildings { get; set; } = [];
    public List<string> DefaultPlayerColonizedCountryBuildings { get; set; } = [];
}

/// <summary>What a country earns by itself, and so how rich it is: from 1 to 5.</summary>
public sealed class CountriesIncomeData
{
    public string CountryKey { get; set; } = "";
    public float BasicIncome { get; set; }
}

/// <summary>A difficulty that a new game can have.</summary>
public interface IGameplayDifficultySettingsData
{
    string Key { get; }
    string Name { get; }

    /// <summary>A factor on the speed at which computer countries gather points for their turns.</summary>
    float MultiplierAIActionPointsValue { get; }

    string Description { get; }
    int StartMoney { get; }
}

/// <inheritdoc cref="IGameplayDifficultySettingsData"/>
public sealed class GameplayDifficultySettingsData : IGameplayDifficultySettingsData
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";
    public float MultiplierAIActionPointsValue { get; set; }
    public string Description { get; set; } = "";
    public int StartMoney { get; set; }
}
