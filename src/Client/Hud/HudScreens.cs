using Client.Hud;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowGameplayScreen();

    void ShowMissionsScreen();
}

public sealed partial class GameplayScreensManager
{
    public void ShowGameplayScreen() => Show<GameplayScreen>();

    [ToCome]
    public void ShowMissionsScreen() { }
}
