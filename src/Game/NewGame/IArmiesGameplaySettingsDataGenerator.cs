using Game.World.Records;

namespace Game.NewGame;

/// <summary>Makes the armies that a country starts with, or gets when it changes hands.</summary>
public interface IArmiesGameplaySettingsDataGenerator : IGameplaySettingsDataGenerator
{
    PlayerArmiesData GenerateDefaultMainPlayerBaseCountryArmy(string countryKey, string playerKey);

    PlayerArmiesData GenerateDefaultMainPlayerColonaziedCountryArmy(string countryKey, string playerKey);

    /// <summary>Armies as strong as the country is rich.</summary>
    PlayerArmiesData GenerateDefaultAIPlayerBaseCountryArmyFromConfig(string countryKey, string playerKey, float countryWealth);

    /// <summary>Armies of a colony, weaker than those at home.</summary>
    PlayerArmiesData GenerateDefaultAIPlayerBaseColonizedCountryArmyFromConfig(string countryKey, string playerKey, float countryWealth);

    /// <summary>Every army that the player can have somewhere.</summary>
    IReadOnlyList<string> GetAllMainPlayerArmiesKeys();
}
