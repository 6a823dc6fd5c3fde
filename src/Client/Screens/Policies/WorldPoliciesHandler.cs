using Client.Hud;
using Client.Shell;
using Client.Views.Facts;
using Engine.Objects;
using Engine.Screens;
using Foundation.Services;
using Foundation.Time;
using Game.Events.Policies;
using Game.Session;

namespace Client.Screens.Policies;

/// <summary>Opens the next choice of policies when the last ones have ended, and tells what they did.</summary>
public sealed partial class WorldPoliciesHandler : Component
{
    [Service] private IGameManager _game;
    [Service] private IUIElementsProvider _view;
    [Service] private IWorldPoliciesManager _policies;
    [Service] private IWorldPolicesReportsManager _reports;
    [Service] private IGameplayScreensManager _screens;
    [Service] private Foreground _foreground;
    [Service] private NotificationManager _notifications;
    [Service] private WorldSources _world;

    protected override void WhenCreated()
    {
        _game.OnStartedGame += GoOnWaiting;
        _policies.OnActivatedPolicesTimeOut += End;
    }

    protected override void WhenDestroyed()
    {
        _game.OnStartedGame -= GoOnWaiting;
        _policies.OnActivatedPolicesTimeOut -= End;
    }

    /// <summary>The choice opens once the map is in view. Until then a line explains the lower income.</summary>
    private void End()
    {
        if (_foreground.Top is not null)
            _notifications.ShowNotification(
                _world.Say(_world.Me.Policies?.EndedCards is { Count: > 0 } ? Terms.PoliciesHaveEnded : Terms.FirstPolicies)
                    + PolicyFacts.SayWhatIsMissing(_world),
                isHiddenAfterwards: true);

        Open();
    }

    private void GoOnWaiting()
    {
        if (_policies.IsWaitingForChoice)
            Open();
    }

    private void Open() => OpenInPeace().Forget();

    private async Task OpenInPeace()
    {
        await _view.WaitForPeace(Owner.WhileAlive);

        // He may have chosen without being asked.
        if (!_policies.IsWaitingForChoice)
            return;

        if (_reports.GetCurrentProcessingReports() is { Count: > 0 } reports)
            _screens.ShowPlayerPoliciesReportScreen(reports);
        else
            _screens.ShowPlayerChoosePoliciesScreen();
    }
}
