using Client.Screens.World;
using Game.Events.Countries;
using Game.Events.Quests;
using Game.Events.Story;
using Game.Exploration;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowExploreScreen();

    void ShowWorldChartScreen();

    void ShowWorldCountryEventScreen(WorldCountryEventData request);

    void ShowNewsScreen();

    /// <param name="unfolded">The mission whose countries are shown first.</param>
    void ShowMissionsScreen(IWorldQuestData? unfolded = null);

    void ShowUfoRewardScreen();

    void ShowOfflineRewardScreen();
}

public sealed partial class GameplayScreensManager
{
    public void ShowExploreScreen() => Show<ExploreScreen>(screen => screen.Init());

    public void ShowWorldChartScreen() => Show<WorldChartScreen>(screen => screen.Init());

    public void ShowWorldCountryEventScreen(WorldCountryEventData request) => Show<WorldCountryEventScreen>(screen => screen.Init(request));

    public void ShowNewsScreen() => Show<NewsScreen>(screen => screen.Init());

    public void ShowMissionsScreen(IWorldQuestData? unfolded = null) => Show<PlayerMissionsScreen>(screen => screen.Init(unfolded));

    public void ShowUfoRewardScreen() => Show<UfoRewardScreen>(screen => screen.Init());

    public void ShowOfflineRewardScreen() => Show<OfflineRewardScreen>(screen => screen.Init());
}

public partial interface IGameplayPopUpsManager
{
    ExploringCountryCompletedPopUp ShowExploringCountryCompletedPopUp(ExploringCountryData exploration);

    void ShowStorylineNewChapterPopup(StorylineChapterData chapter);

    TimedEventPopUp ShowTimedEventPopUp(TimedEvent happening);
}

public sealed partial class GameplayPopUpsManager
{
    public ExploringCountryCompletedPopUp ShowExploringCountryCompletedPopUp(ExploringCountryData exploration) =>
        ShowInLine<ExploringCountryCompletedPopUp>(popUp => popUp.Init(exploration));

    public void ShowStorylineNewChapterPopup(StorylineChapterData chapter) => Show<StorylineNewChapterPopup>(popUp => popUp.Init(chapter));

    public TimedEventPopUp ShowTimedEventPopUp(TimedEvent happening) =>
        Show<TimedEventPopUp>(popUp => popUp.Init(happening), isSingle: false);
}
