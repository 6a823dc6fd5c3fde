using Client.Map.Battles;
using Client.Screens.Diplomacy;
using Client.Screens.Finances;
using Client.Screens.GameOver;
using Client.Screens.Policies;
using Client.Screens.Shop;
using Client.Screens.Trade;
using Client.Screens.Treasures;
using Client.Screens.War;
using Client.Screens.World;
using Engine.Objects;

namespace Client.Screens;

/// <summary>Lists all components that wait for something to happen in a world, and then open a screen or a card about it.</summary>
public static class Openers
{
    public static SceneObject Compose() => new()
    {
        Name = "Openers",
        Components =
        [
            // It takes the first place in the queue.
            new DailyRewardHandler(),
            new UntoldNewsOpener(),
            new LastChanceOpener(),
            new GameOverOpener(),
            new IncomeBoostHandler(),
            new GameTimeContinueLockedTimeBonusHandler(),
            new InAppShopTimerHandler(),
            new ExploringCountriesCompletedPopUpsHandler(),
            new PlayerTradingMissionCompletedPopupsHandler(),
            new BusinessOpener(),
            new TheftOpener(),
            new GiftOpener(),
            new LiberationPopUpHandler(),
            new WorldPoliciesHandler(),
            new OfflineRewardHandler(),
            new OffersHandler(),
            new WorldCountriesEventsStartHandler(),
            new StrikeReportsHandler(),
            new LoseColonyHandler(),
            new TimedEventsHandler(),
            new StorylineNewChapterHandler(),
            new RevoltShow(),
            new NewLandLight(),
            new TreasureOpener(),
        ],
    };
}
