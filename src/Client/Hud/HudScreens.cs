using Client.Hud;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowGameplayScreen();
}

public sealed partial class GameplayScreensManager
{
    public void ShowGameplayScreen() => Show<GameplayScreen>();
}
