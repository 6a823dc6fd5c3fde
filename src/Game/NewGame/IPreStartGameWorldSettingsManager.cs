using Game.Progress.Leaders;
using Game.World.Countries;
using Game.World.Players;

namespace Game.NewGame;

/// <summary>Carries what the player chooses in the menu into the world that is made later.</summary>
public interface IPreStartGameWorldSettingsManager
{
    /// <summary>Begins anew, with nothing chosen.</summary>
    void GenerateNewGameWorldPreStartSettingsData();

    void SetSelectedPlayerCountry(ICountryInfo? country);

    void SetSelectedPlayerLeader(ILeaderInfo? leader);

    void SetSelectedPlayerColor(IColorData? color);

    void SetSelectedWorldDifficulty(IGameplayDifficultySettingsData? difficulty);

    /// <returns>None while no game is being prepared.</returns>
    PreStartGameWorldSettingsData? GetCurrentPreStartGameWorldSettingsData();

    /// <exception cref="InvalidOperationException">Something is not chosen yet.</exception>
    WorldSettingsPresetData GenerateWorldSettingsPresetData();

    void ResetSelectedSettings();
}
