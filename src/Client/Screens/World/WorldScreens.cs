using Client.Screens.World;
using Game.Events.Countries;
using Game.Exploration;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowExploreScreen();

    void ShowWorldChartScreen();

    void ShowWorldCountryEventScreen(WorldCountryEventData request);

    void ShowNewsScreen();

    void ShowMissionsScreen();

    void ShowUfoRewardScreen();
}

public sealed partial class GameplayScreensManager
{
    public void ShowExploreScreen() => Show<ExploreScreen>(screen => screen.Init());

    public void ShowWorldChartScreen() => Show<WorldChartScreen>(screen => screen.Init());

    public void ShowWorldCountryEventScreen(WorldCountryEventData request) => Show<WorldCountryEventScreen>(screen => screen.Init(request));

    public void ShowNewsScreen() => Show<NewsScreen>(screen => screen.Init());

    public void ShowMissionsScreen() => Show<PlayerMissionsScreen>();

    public void ShowUfoRewardScreen() => Show<UfoRewardScreen>(screen => screen.Init());
}

public partial interface IGameplayPopUpsManager
{
    void ShowExploringCountryCompletedPopUp(ExploringCountryData exploration);
}

public sealed partial class GameplayPopUpsManager
{
    public void ShowExploringCountryCompletedPopUp(ExploringCountryData exploration) =>
        Show<ExploringCountryCompletedPopUp>(popUp => popUp.Init(exploration), isSingle: false, Fan);
}
