using Client.Screens.NewGame.CustomGames;

namespace Client.Shell;

public partial interface IMainMenuScreensManager
{
    /// <summary>Rules and players of a custom game.</summary>
    void ShowCustomGameScreen();

    /// <summary>The next step into a custom game.</summary>
    void ShowChooseGameplayWorldDifficultyScreen();
}

public sealed partial class MainMenuScreensManager
{
    public void ShowCustomGameScreen() => Show<CustomGameScreen>();

    public void ShowChooseGameplayWorldDifficultyScreen() => Show<ChooseGameplayWorldDifficultyScreen>();
}
