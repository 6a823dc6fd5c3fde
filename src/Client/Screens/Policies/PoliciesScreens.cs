using Client.Screens.Policies;
using Game.Events.Policies;

namespace Client.Shell;

public partial interface IGameplayScreensManager
{
    /// <summary>What the policies of the last period have done. From there the player goes on to the choice.</summary>
    void ShowPlayerPoliciesReportScreen(IReadOnlyList<WorldPoliceReportData> reports);

    void ShowPlayerChoosePoliciesScreen();
}

public sealed partial class GameplayScreensManager
{
    public void ShowPlayerPoliciesReportScreen(IReadOnlyList<WorldPoliceReportData> reports) =>
        Show<PoliciesReportScreen>(screen => screen.Init(reports));

    public void ShowPlayerChoosePoliciesScreen() => Show<PlayerChoosePoliciesScreen>(screen => screen.Init());
}

public partial interface IGameplayPopUpsManager
{
    void ShowPolicyDescriptionPopUp();
}

public sealed partial class GameplayPopUpsManager
{
    public void ShowPolicyDescriptionPopUp() => Show<PolicyDescriptionPopUp>(popUp => popUp.Init());
}
