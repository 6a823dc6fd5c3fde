using Client.Screens.GameOver;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowGameOverScreen(bool isWin);
}

public sealed partial class GameplayScreensManager
{
    public void ShowGameOverScreen(bool isWin) => Show<GameOverResultScreen>(screen => screen.Init(isWin));
}
