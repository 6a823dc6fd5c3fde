using Client.Screens.GameMenu;
using Client.Screens.MainMenu;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    Task ShowMenuScreen();

    /// <summary>The rules of a custom game, beside the entries of the menu.</summary>
    void ShowCustomModeScreen();

    /// <summary>Lets the player report a fault, beside the entries of the menu.</summary>
    void ShowBugReportScreen();
}

public sealed partial class GameplayScreensManager
{
    public Task ShowMenuScreen() => ShowAsync<MenuScreen>();

    public void ShowCustomModeScreen()
    {
        if (!IsScreenOpened<MenuScreen>())
            ShowMenuScreen();

        var menu = GetScreen<MenuScreen>()!;
        Show<CustomModeMenuScreen>(rules => rules.Init(menu.CustomModeButton), menu.Panels);
    }

    public void ShowBugReportScreen()
    {
        if (!IsScreenOpened<MenuScreen>())
            ShowMenuScreen();

        var menu = GetScreen<MenuScreen>()!;
        Show<BugReportScreen>(report => report.Init(menu.BugReportButton), menu.Panels);
    }
}

public partial interface IMainMenuScreensManager
{
    /// <inheritdoc cref="IGameplayScreensManager.ShowBugReportScreen"/>
    void ShowBugReportScreen();
}

public sealed partial class MainMenuScreensManager
{
    public void ShowBugReportScreen()
    {
        if (!IsScreenOpened<MainMenuScreen>())
            ShowMainMenuScreen();

        var menu = GetScreen<MainMenuScreen>()!;
        Show<BugReportScreen>(report => report.Init(menu.BugReportButton), menu.Panels);
    }
}
