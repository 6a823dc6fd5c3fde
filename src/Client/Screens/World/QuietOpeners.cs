using Client.Hud;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Engine.Objects;
using Engine.Screens;
using Foundation.Services;
using Foundation.Time;
using Game.Events.Countries;
using Game.Events.Policies;
using Game.Military.War;
using Game.Session;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Screens.World;

/// <summary>Opens screens without a click of the player: in their turn, and not while one of his countries is in a battle.</summary>
public abstract partial class QuietOpener : Component
{
    private const double SecondsBetweenLooks = 0.25;

    [Service] private IUIElementsProvider _view;
    [Service] private IWorldWarManager _wars;
    [Service] private IWorldPlayersManager _players;

    private bool IsFighting => _players.GetMyPlayerData().GetAllCountriesKeys().Exists(_wars.IsCountryInvolvedInBattle);

    protected async Task WaitForPeace()
    {
        do
        {
            while (IsFighting)
                await Delay.Real(SecondsBetweenLooks, Owner.WhileAlive);

            await _view.WaitUntilMapSeen(Owner.WhileAlive);
        }
        while (IsFighting);
    }
}

/// <summary>Opens the next choice of policies when the last ones have ended, and tells what they did.</summary>
public sealed partial class WorldPoliciesHandler : QuietOpener
{
    [Service] private IGameManager _game;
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
        await WaitForPeace();

        // He may have chosen without being asked.
        if (!_policies.IsWaitingForChoice)
            return;

        if (_reports.GetCurrentProcessingReports() is { Count: > 0 } reports)
            _screens.ShowPlayerPoliciesReportScreen(reports);
        else
            _screens.ShowPlayerChoosePoliciesScreen();
    }
}

/// <summary>Opens the requests of countries that ask for help.</summary>
public sealed partial class WorldCountriesEventsStartHandler : QuietOpener
{
    [Service] private IWorldCountriesEventsManager _events;
    [Service] private IWorldCountriesManager _countries;
    [Service] private IGameplayScreensManager _screens;

    protected override void WhenCreated() => _events.OnStartedWorldCountryEvent += Open;

    protected override void WhenDestroyed() => _events.OnStartedWorldCountryEvent -= Open;

    private void Open(WorldCountryEventData request) => OpenInPeace(request).Forget();

    private async Task OpenInPeace(WorldCountryEventData request)
    {
        await WaitForPeace();
        if (_events.GetCurrentStartedWorldCountryEvent() != request)
            return;

        // The request was made by the last owner.
        if (_countries.GetCountryOwner(request.CountryOwnerKey)?.Key == request.PlayerOwnerKey)
            _screens.ShowWorldCountryEventScreen(request);

        // An open request would block all later ones.
        if (!_screens.IsScreenOpened<WorldCountryEventScreen>())
            _events.CompleteWorldCountryEvent(isResolve: false);
    }
}
