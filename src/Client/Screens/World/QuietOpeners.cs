using Client.Shell;
using Engine.Objects;
using Foundation.Time;
using Game.Events.Countries;
using Game.Events.Policies;
using Game.Military.War;
using Game.Session;
using Game.World.Countries;
using Game.World.Players;

namespace Client.Screens.World;

/// <summary>Opens what takes the whole screen by itself: when the player looks at his map, and none of his countries is fought for.</summary>
public abstract class QuietOpener : Component
{
    private const double SecondsBetween = 0.25;

    private IUIElementsProvider _view = null!;
    private IWorldWarManager _wars = null!;
    private IWorldPlayersManager _players = null!;

    public void Construct(IUIElementsProvider view, IWorldWarManager wars, IWorldPlayersManager players) => (_view, _wars, _players) = (view, wars, players);

    protected async Task WaitForPeace()
    {
        while (true)
        {
            // The small card of a country stays open while he plays, so nobody can wait for it to close.
            await _view.WaitUntilMapSeen(Owner.WhileAlive);
            if (!_players.GetMyPlayerData().GetAllCountriesKeys().Exists(_wars.IsCountryInvolvedInBattle))
                return;

            await Delay.Real(SecondsBetween, Owner.WhileAlive);
        }
    }
}

/// <summary>Lets the player choose anew when his policies have ended, and tells him before what they did.</summary>
public sealed class WorldPoliciesHandler : QuietOpener
{
    private IGameManager _game = null!;
    private IWorldPoliciesManager _policies = null!;
    private IWorldPolicesReportsManager _reports = null!;
    private IGameplayScreensManager _screens = null!;

    public void Construct(IGameManager game, IWorldPoliciesManager policies, IWorldPolicesReportsManager reports, IGameplayScreensManager screens) =>
        (_game, _policies, _reports, _screens) = (game, policies, reports, screens);

    protected override void WhenCreated()
    {
        _game.OnStartedGame += GoOnWaiting;
        _policies.OnActivatedPolicesTimeOut += Open;
    }

    protected override void WhenDestroyed()
    {
        _game.OnStartedGame -= GoOnWaiting;
        _policies.OnActivatedPolicesTimeOut -= Open;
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

        // The country may have a new owner by now, and he has asked for nothing.
        if (_countries.GetCountryOwner(request.CountryOwnerKey)?.Key == request.PlayerOwnerKey)
            _screens.ShowWorldCountryEventScreen(request);

        // Whoever got no answer must not keep all others from asking.
        if (!_screens.IsScreenOpened<WorldCountryEventScreen>())
            _events.CompleteWorldCountryEvent(isResolve: false);
    }
}
