using Client.Shell;
using Foundation.Services;
using Game.Events.Policies;
using Game.Session;

namespace Client.Screens.Policies;

/// <summary>Opens the next choice of policies when the last ones have ended, and tells what they did.</summary>
public sealed partial class WorldPoliciesHandler : Opener
{
    [Service] private IGameManager _game;
    [Service] private IWorldPoliciesManager _policies;
    [Service] private IWorldPolicesReportsManager _reports;
    [Service] private IGameplayScreensManager _screens;

    protected override void WhenCreated()
    {
        _game.OnStartedGame += GoOnWaiting;
        _policies.OnActivatedPolicesTimeOut += Tell;
    }

    protected override void WhenDestroyed()
    {
        _game.OnStartedGame -= GoOnWaiting;
        _policies.OnActivatedPolicesTimeOut -= Tell;
    }

    protected override void Open()
    {
        // He may have chosen without being asked.
        if (!_policies.IsWaitingForChoice)
            return;

        if (_reports.GetCurrentProcessingReports() is { Count: > 0 } reports)
            _screens.ShowPlayerPoliciesReportScreen(reports);
        else
            _screens.ShowPlayerChoosePoliciesScreen();
    }

    private void GoOnWaiting()
    {
        if (_policies.IsWaitingForChoice)
            Tell();
    }
}
