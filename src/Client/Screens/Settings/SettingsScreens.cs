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

        var menu = GetScreen<MenuScreen>()!;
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
