using Client.Screens.Shop;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    /// <param name="isContinue">Whether the fast speed has just ended, or is new to the player.</param>
    void ShowContinueUnlockTimeScreen(bool isContinue);

    /// <param name="isContinue">Whether a boost has just ended, or is new to the player.</param>
    void ShowIncomeBoostScreen(bool isContinue);
}

public sealed partial class GameplayScreensManager
{
    public void ShowContinueUnlockTimeScreen(bool isContinue) => Show<UnlockTimeScaleScreen>(screen => screen.Init(isContinue));

    public void ShowIncomeBoostScreen(bool isContinue) => Show<IncomeBoostScreen>(screen => screen.Init(isContinue));
}
