using Client.Screens.Shop;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    /// <param name="isContinue">Whether the fast speed has just ended, or is new to the player.</param>
    void ShowContinueUnlockTimeScreen(bool isContinue);
}

public sealed partial class GameplayScreensManager
{
    public void ShowContinueUnlockTimeScreen(bool isContinue) => Show<UnlockTimeScaleScreen>(screen => screen.Init(isContinue));
}
