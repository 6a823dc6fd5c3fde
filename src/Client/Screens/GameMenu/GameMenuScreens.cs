using Client.Screens.GameMenu;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    Task ShowMenuScreen();
}

public sealed partial class GameplayScreensManager
{
    public Task ShowMenuScreen() => ShowAsync<MenuScreen>();
}
