using Client.Screens.Finances;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowLastChanceScreen();
}

public sealed partial class GameplayScreensManager
{
    public void ShowLastChanceScreen() => Show<LastChanceScreen>(screen => screen.Init());
}
