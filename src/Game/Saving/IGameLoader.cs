using Game.World.Countries;

namespace Game.Saving;

/// <summary>Leads the player into a world: a saved one, or one that is made for him.</summary>
public interface IGameLoader
{
    /// <summary>Goes on with the game that was saved last.</summary>
    /// <returns>False, and the player stays where he is, when no save of that game can be played.</returns>
    Task<bool> TryLoadLastSave();

    /// <summary>Loads the save that the player has picked. It has to be the current one.</summary>
    Task<bool> TryLoadSave(SaveData save);

    /// <summary>Begins a game for which all is chosen already.</summary>
    Task<bool> TryLoadNewTutorialGame();

    /// <summary>Leads to the menu, where the player prepares a new game.</summary>
    Task<bool> TryLoadNewGame();

    /// <summary>The player is looking at a country, and may begin with it at any moment.</summary>
    void PrepareNewGame(ICountrySettingsData country);

    /// <summary>Begins a game as a country, with the usual choices for everything else.</summary>
    Task<bool> TryLoadNewGame(ICountrySettingsData country);

    /// <returns>The save that was written last, but for those that couldn't be played; none when nothing is left.</returns>
    SaveData? GetSaveToContinue();

    /// <summary>Goes on with a saved game. If this save can't be played, another save of the same game may do.</summary>
    Task<bool> TryContinue(SaveData save);
}
