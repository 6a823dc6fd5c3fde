using Client.Screens.GameMenu;
using Client.Screens.MainMenu;
using Client.Screens.Settings;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    /// <summary>Opens the game's menu with them.</summary>
    void ShowSettingsScreen();
}

public sealed partial class GameplayScreensManager
{
    public void ShowSettingsScreen()
    {
        if (!IsScreenOpened<MenuScreen>())
            ShowMenuScreen();

        // A lesson may not allow the menu.
        if (GetScreen<MenuScreen>() is { IsOpen: true } menu)
            Show<SettingsScreen>(settings => settings.Init(menu.SettingsButton), menu.Panels);
    }
}

public partial interface IMainMenuScreensManager
{
    void ShowSettingsScreen();
}

public sealed partial class MainMenuScreensManager
{
    public void ShowSettingsScreen()
    {
        var menu = GetScreen<MainMenuScreen>()!;
        Show<SettingsScreen>(settings => settings.Init(menu.SettingsButton), menu.Panels);
    }
}
