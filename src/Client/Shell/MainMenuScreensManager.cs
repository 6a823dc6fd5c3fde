using Client.Screens.MainMenu;
using Engine.Screens;

namespace Client.Shell;

/// <summary>Opens the screens of the main menu. Each screen adds its own operation, in a file beside the screen.</summary>
public partial interface IMainMenuScreensManager : IScreensManager
{
    /// <summary>Whether the player has read there already what the game is called. The first start begins without it.</summary>
    bool HasShownMainMenu { get; }

    void ShowMainMenuScreen();

    /// <summary>All saved games.</summary>
    void ShowChooseSavingsPanel();
}

/// <inheritdoc cref="IMainMenuScreensManager"/>
public sealed partial class MainMenuScreensManager : GameScreenManager, IMainMenuScreensManager
{
    public bool HasShownMainMenu => GetScreen<MainMenuScreen>() is { HasBeenSeen: true };

    public void ShowMainMenuScreen() => Show<MainMenuScreen>();

    public void ShowChooseSavingsPanel()
    {
        var menu = GetScreen<MainMenuScreen>()!;
        Show<ChooseSavingsPanel>(saves => saves.Init(menu.LoadGameButton), menu.Panels);
    }
}
