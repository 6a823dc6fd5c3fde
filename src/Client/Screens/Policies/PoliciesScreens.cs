using Client.Screens.Policies;
using Game.Events.Policies;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    /// <summary>The choice, which tells first what the policies of the last period have done.</summary>
    void ShowPlayerPoliciesReportScreen(IReadOnlyList<WorldPoliceReportData> reports);

    void ShowPlayerChoosePoliciesScreen();
}

public sealed partial class GameplayScreensManager
{
    public void ShowPlayerPoliciesReportScreen(IReadOnlyList<WorldPoliceReportData> reports) =>
        Show<PlayerChoosePoliciesScreen>(screen => screen.Init(reports));

    public void ShowPlayerChoosePoliciesScreen() => Show<PlayerChoosePoliciesScreen>(screen => screen.Init([]));
}

public partial interface IGameplayPopUpsManager
{
    void ShowPolicyDescriptionPopUp();
}

public sealed partial class GameplayPopUpsManager
{
    public void ShowPolicyDescriptionPopUp() => Show<PolicyDescriptionPopUp>(popUp => popUp.Init());
}
