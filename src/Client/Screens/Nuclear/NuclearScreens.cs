using Client.Screens.Nuclear;
using Game.Military.War;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    void ShowNuclearWelcomeScreen();

    void ShowNuclearAttackResultScreen(WorldUnitAttackToCountryBattleResultData strike);
}

public sealed partial class GameplayScreensManager
{
    public void ShowNuclearWelcomeScreen() => Show<NuclearWelcomeScreen>(screen => screen.Init());

    public void ShowNuclearAttackResultScreen(WorldUnitAttackToCountryBattleResultData strike) =>
        Show<NuclearReportScreen>(screen => screen.Init(strike));
}
