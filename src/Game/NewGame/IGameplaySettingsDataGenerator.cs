namespace Game.NewGame;

/// <summary>Makes what a country starts with from the settings of the game.</summary>
public interface IGameplaySettingsDataGenerator
{
    void Init(GameplaySettingsData settings);
}
