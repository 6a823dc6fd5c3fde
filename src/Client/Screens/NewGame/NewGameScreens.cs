using Client.Screens.NewGame;

namespace Client.Shell;

public partial interface IMainMenuScreensManager
{
    void ShowChooseCountryScreen();

    /// <summary>Leader and colour for the country that was chosen for the new game.</summary>
    void ShowChooseLeaderScreen();
}

public sealed partial class MainMenuScreensManager
{
    public void ShowChooseCountryScreen() => Show<ChooseCountryScreen>();

    public void ShowChooseLeaderScreen() => Show<ChooseLeaderScreen>();
}
