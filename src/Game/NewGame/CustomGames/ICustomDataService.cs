using Game.World.Countries;

namespace Game.NewGame.CustomGames;

/// <summary>Knows whether the game is a custom one, and its rules.</summary>
public interface ICustomDataService
{
    CustomData GetCustomData();

    void SetCustomData(CustomData customData);

    bool IsCustomMode();

    /// <returns>None when the player has chosen no country beforehand.</returns>
    ICountrySettingsData? GetMySettings();

    void SetCustomMode(bool isCustomMode);
}
