using Client.Screens.Dashboards;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    /// <summary>Tables of what the player owns in all of his countries.</summary>
    void ShowPlayerDashboardersScreen();

    /// <summary>The same, at the table of armies.</summary>
    void ShowArmiesDashboard();

    /// <summary>The same, at the table of all factories.</summary>
    void ShowFactoriesDashboard();

    /// <summary>The player's countries, continent by continent.</summary>
    void ShowCountryDashboardPanel();
}

public sealed partial class GameplayScreensManager
{
    public void ShowPlayerDashboardersScreen() => Show<PlayerDashboardersScreen>(screen => screen.Init());

    public void ShowArmiesDashboard() => Show<PlayerDashboardersScreen>(screen => screen.InitAt<CountriesMilitaryDashboardPanel>());

    public void ShowFactoriesDashboard() => Show<PlayerDashboardersScreen>(screen => screen.InitAt<CountriesProductionsDashboardPanel>());

    public void ShowCountryDashboardPanel() => Show<CountryDashboardPanel>(panel => panel.Init());
}
