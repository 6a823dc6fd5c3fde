using Client.Hud;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Engine.Objects;
using Engine.Screens;
using Foundation.Time;
using Game.Events.Countries;
using Game.Events.Policies;
using Game.Military.War;
using Game.Session;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Screens.World;

/// <summary>Opens what takes the whole screen by itself: in its turn, and while none of the player's countries is fought for.</summary>
public abstract class QuietOpener : Component
{
    private const double SecondsBetweenLooks = 0.25;

    private IUIElementsProvider _view = null!;
    private IWorldWarManager _wars = null!;
    private IWorldPlayersManager _players = null!;

    private bool IsFighting => _players.GetMyPlayerData().GetAllCountriesKeys().Exists(_wars.IsCountryInvolvedInBattle);

    public void Construct(IUIElementsProvider view, IWorldWarManager wars, IWorldPlayersManager players) =>
        (_view, _wars, _players) = (view, wars, players);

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

/// <summary>Lets the player choose anew when his policies have ended, and tells him before what they did.</summary>
public sealed class WorldPoliciesHandler : QuietOpener
{
    private IGameManager _game = null!;
    private IWorldPoliciesManager _policies = null!;
    private IWorldPolicesReportsManager _reports = null!;
    private IGameplayScreensManager _screens = null!;
    private Foreground _foreground = null!;
    private NotificationManager _notifications = null!;
    private WorldSources _world = null!;

    public void Construct(
        IGameManager game,
        IWorldPoliciesManager policies,
        IWorldPolicesReportsManager reports,
        IGameplayScreensManager screens,
        Foreground foreground,
        NotificationManager notifications,
        WorldSources world)
    {
        (_game, _policies, _reports, _screens) = (game, policies, reports, screens);
        (_foreground, _notifications, _world) = (foreground, notifications, world);
    }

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

    /// <summary>He is asked when he comes back to the map. Until then he reads why he earns less.</summary>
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

/// <summary>Lets the player hear who asks for his help.</summary>
public sealed class WorldCountriesEventsStartHandler : QuietOpener
{
    private IWorldCountriesEventsManager _events = null!;
    private IWorldCountriesManager _countries = null!;
    private IGameplayScreensManager _screens = null!;

    public void Construct(IWorldCountriesEventsManager events, IWorldCountriesManager countries, IGameplayScreensManager screens) =>
        (_events, _countries, _screens) = (events, countries, screens);

    protected override void WhenCreated() => _events.OnStartedWorldCountryEvent += Open;

    protected override void WhenDestroyed() => _events.OnStartedWorldCountryEvent -= Open;

    private void Open(WorldCountryEventData request) => OpenInPeace(request).Forget();

    private async Task OpenInPeace(WorldCountryEventData request)
    {
        await WaitForPeace();
        if (_events.GetCurrentStartedWorldCountryEvent() != request)
            return;

        // The country may have a new owner by now, and he has asked for nothing.
        if (_countries.GetCountryOwner(request.CountryOwnerKey)?.Key == request.PlayerOwnerKey)
            _screens.ShowWorldCountryEventScreen(request);

        // Whoever got no answer must not keep all others from asking.
        if (!_screens.IsScreenOpened<WorldCountryEventScreen>())
            _events.CompleteWorldCountryEvent(isResolve: false);
    }
}
