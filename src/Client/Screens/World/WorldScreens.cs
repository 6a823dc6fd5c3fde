using Client.Screens.World;
using Game.Exploration;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowExploreScreen();

    void ShowWorldChartScreen();
}

public sealed partial class GameplayScreensManager
{
    public void ShowExploreScreen() => Show<ExploreScreen>(screen => screen.Init());

    public void ShowWorldChartScreen() => Show<WorldChartScreen>(screen => screen.Init());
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
