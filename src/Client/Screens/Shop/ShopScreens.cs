using Client.Screens.Shop;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    /// <param name="isContinue">True when the fast speed has just ended, false when it is offered on its own.</param>
    void ShowContinueUnlockTimeScreen(bool isContinue);

    /// <param name="isContinue">True when the last boost has just ended, false when it is offered on its own.</param>
    void ShowIncomeBoostScreen(bool isContinue);

    /// <param name="isShowPopup">Whether it opens by itself, and says why.</param>
    void ShowInAppShopScreen(bool isShowPopup);

    void ShowOfferScreen(SpecialOffer offer);

    void ShowDailyRewardScreen();

    void ShowDailyQuestsScreen();
}

public sealed partial class GameplayScreensManager
{
    public void ShowContinueUnlockTimeScreen(bool isContinue) => Show<UnlockTimeScaleScreen>(screen => screen.Init(isContinue));

    public void ShowIncomeBoostScreen(bool isContinue) => Show<IncomeBoostScreen>(screen => screen.Init(isContinue));

    public void ShowInAppShopScreen(bool isShowPopup) => Show<InAppShopScreen>(screen => screen.Init(isShowPopup));

    public void ShowOfferScreen(SpecialOffer offer) => Show<OfferScreen>(screen => screen.Init(offer));

    public void ShowDailyRewardScreen() => Show<DailyRewardsScreen>();

    public void ShowDailyQuestsScreen() => Show<DailyQuestsScreen>();
}
