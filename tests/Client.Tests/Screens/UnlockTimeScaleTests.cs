using Client.Advertising;
using Client.Audio;
using Client.Hud;
using Client.Screens.Shop;
using Client.Shell;
using Client.Views.Facts;
using Driver;
using Engine.Widgets;
using Foundation.Storage;
using Foundation.Texts;
using Foundation.Time;
using Game.Analytics;
using Game.ComputerPlayers;
using Game.Economy.Boosts;
using Game.Military.War;
using Game.Progress.Leaders;
using Game.Progress.Tutorial;
using Game.Rewards.Books;
using Game.Rewards.Managers;
using Game.Rewards.Tickets;
using Game.Session;
using Game.Texts;
using Game.World.Countries;
using Game.World.Players;
using Game.World.Records;
using Worlds;

namespace Client.Tests.Screens;

public sealed class UnlockTimeScaleTests : IDisposable
{
    private const double FiveMinutes = 300;

    private readonly Player _player = new();
    private readonly IGameManager _game = StandIn.For<IGameManager>();
    private readonly ITutorialService _tutorial = StandIn.For<ITutorialService>();
    private readonly ITicketsService _tickets = StandIn.For<ITicketsService>();
    private readonly GameTimeManager _time = new();
    private readonly IGameplayScreensManager _screens;

    public UnlockTimeScaleTests()
    {
        var services = _player.Program.Services;
        var players = StandIn.For<IWorldPlayersManager>();
        StandIn.Answer(players, nameof(players.GetMyPlayerData), _ => new PlayerData());
        services.Add(_game).As<IGameManager>();
        services.Add(_tutorial).As<ITutorialService>();
        services.Add(_tickets).As<ITicketsService>();
        services.Add(players).As<IWorldPlayersManager>();
        services.Add(StandIn.For<IWorldWarManager>()).As<IWorldWarManager>();
        services.Add(StandIn.For<IAIAttackDelayProvider>()).As<IAIAttackDelayProvider>();
        services.Add(StandIn.For<IMapVisibilityController>()).As<IMapVisibilityController>();
        services.Add(new TermTables(ContentFolder.File("texts"))).AsAll();
        services.Add<MusicManager>().AsAll();
        services.AddAnalytics();
        services.Add<AdsProvider>().AsAll();
        services.Add(_time).AsAll();
        services.Add(StandIn.For<IGameDateObserver>()).As<IGameDateObserver>();
        services.Add(new NotificationManager());
        services.Add(StandIn.For<IIncomeBoostService>()).As<IIncomeBoostService>();
        services.Add(StandIn.For<IBooksService>()).As<IBooksService>();
        services.Add(StandIn.For<IManagerRewardService>()).As<IManagerRewardService>();

        // The offer shows a picture of the player's home, which doesn't exist in this test.
        services.Add(StandIn.For<ICountriesDataManager>()).As<ICountriesDataManager>();
        services.Add(StandIn.For<ILeadersDataManager>()).As<ILeadersDataManager>();
        services.Add<LocalizationService>().AsAll();
        services.Add<WorldSources>();
        _player.Show([
            new Canvas
            {
                Children = [TimePanel.Compose()],
                Components = [new GameTimeContinueLockedTimeBonusHandler(), new InAppShopTimerHandler()],
            },
            .. BareShell.Compose(services),
        ]);
        _screens = services.Get<IGameplayScreensManager>();
        StandIn.Raise(_game, nameof(_game.OnStartedGame));
    }

    private bool IsOffered => _player.Texts().Contains("Strong coffee");

    [Fact]
    public void The_fastest_speed_is_offered_every_five_minutes_and_again_when_it_ends()
    {
        PlayFor(FiveMinutes - 1);
        Assert.False(IsOffered);
        PlayFor(2);
        _player.Wait(0.5);
        Assert.True(IsOffered && !_time.IsPaused());
        _player.Click("Strong coffee");
        _player.Wait(0.5);
        Assert.Contains("For five minutes everybody drinks strong coffee, and the world runs three times as fast.", _player.Texts());

        _player.Click("Order it");
        _player.Wait(6);
        Assert.Equal((false, true, 3f), (IsOffered, _time.IsLockedTimeScalesUnlocked, _time.GetCurrentGameTimeScale()));

        // The courier isn't available yet, but there is a ticket.
        StandIn.Answer(_tickets, nameof(_tickets.HasTickets), _ => true);
        _player.Wait(FiveMinutes + 1);
        Assert.Equal((false, true), (_time.IsLockedTimeScalesUnlocked, IsOffered));
        _player.Click("Strong coffee");
        _player.Wait(0.5);
        Assert.Contains("Everybody is yawning. Would you like five more minutes?", _player.Texts());

        _screens.CloseAllScreens();
        _player.Frame();
        Assert.Equal(1, _time.GetCurrentGameTimeScale());
    }

    [Fact]
    public void An_offer_that_is_still_to_be_read_is_not_made_again()
    {
        PlayFor(2 * FiveMinutes + 2);
        _player.Wait(0.5);
        Assert.Single(_player.Texts(), "Strong coffee");
    }

    [Fact]
    public void Offers_wait_until_a_lesson_is_over()
    {
        StandIn.Answer(_tutorial, "get_" + nameof(_tutorial.IsAnyTutorialActive), _ => true);
        PlayFor(FiveMinutes + 1);
        Assert.False(IsOffered);

        StandIn.Answer(_tutorial, "get_" + nameof(_tutorial.IsAnyTutorialActive), _ => false);
        PlayFor(FiveMinutes);
        _player.Wait(0.5);
        Assert.True(IsOffered);
    }

    [Fact]
    public void Nothing_is_offered_while_the_courier_is_away()
    {
        _player.Program.Services.Get<IAdsProvider>().ShowReward("test", null);
        _player.Wait(6);
        PlayFor(FiveMinutes + 1);
        _player.Wait(1);
        Assert.False(IsOffered);

        // Opened by the player, the screen tells when the speed can be had.
        _screens.ShowContinueUnlockTimeScreen(isContinue: false);
        _player.Wait(0.5);
        var button = _screens.GetUIScreen<UnlockTimeScaleScreen>()!.AcceptButton;
        Assert.False(button.IsInteractable);
        Assert.Matches("^In 6:[0-5][0-9], when the courier is back$", button.Note);
        _player.Wait(420);
        Assert.Equal((true, "By your only courier"), (button.IsInteractable, button.Note));
    }

    [Fact]
    public void Papers_wait_for_a_signature_only_while_the_courier_is_there()
    {
        const double halfAnHour = 1800;
        const string notice = "Papers wait for your signature";
        StandIn.Answer(_tickets, nameof(_tickets.IsFreeTicketAvailable), _ => true);
        _player.Program.Services.Get<IAdsProvider>().ShowReward("test", null);
        PlayFor(halfAnHour + 1);
        _player.Wait(0.5);
        Assert.DoesNotContain(notice, _player.Texts());

        _player.Skip(420);
        PlayFor(halfAnHour - 420);
        _player.Wait(0.5);
        Assert.Contains(notice, _player.Texts());
    }

    [Fact]
    public void A_ticket_goes_first_and_then_the_courier()
    {
        var tickets = 1;
        StandIn.Answer(_tickets, nameof(_tickets.HasTickets), count => tickets >= (int)count[0]!);
        StandIn.Answer(_tickets, nameof(_tickets.SpendTicket), count => (tickets -= (int)count[0]!) >= 0);
        _screens.ShowContinueUnlockTimeScreen(isContinue: false);
        _player.Wait(0.5);
        _player.Click("Order it\nBy decree · your last one");
        _player.Wait(0.5);
        Assert.Equal((0, true), (tickets, _time.IsLockedTimeScalesUnlocked));

        _screens.ShowContinueUnlockTimeScreen(isContinue: true);
        _player.Wait(0.5);
        Assert.Contains("Order it\nBy your only courier", _player.Texts());
    }

    [Fact]
    public void A_click_on_the_locked_speed_takes_a_ticket_or_sends_the_courier_and_opens_it_for_five_minutes()
    {
        var tickets = 1;
        StandIn.Answer(_tickets, nameof(_tickets.SpendTicket), count => tickets >= (int)count[0]! && (tickets -= (int)count[0]!) >= 0);
        var speeds = _player.Find<TimePanel>()!.Speeds;

        // Choosing a speed also ends the pause.
        _player.Click(speeds[0]);
        _player.Click(speeds[3]);
        _player.Wait(0.5);
        Assert.Equal((0, 3f, true), (tickets, _time.GetCurrentGameTimeScale(), speeds[3].IsSelected));

        // While it is unlocked, he can switch to other speeds and back.
        _player.Click(speeds[1]);
        _player.Click(speeds[3]);
        Assert.Equal(3f, _time.GetCurrentGameTimeScale());
        _player.Wait(FiveMinutes + 1);
        Assert.Equal((1f, false), (_time.GetCurrentGameTimeScale(), _time.IsLockedTimeScalesUnlocked));

        _player.Click(speeds[3]);
        Assert.Equal((3f, true), (_time.GetCurrentGameTimeScale(), _time.IsLockedTimeScalesUnlocked));
        _player.Wait(FiveMinutes + 1);

        // The courier still rests.
        _player.Click(speeds[3]);
        Assert.Equal((1f, false), (_time.GetCurrentGameTimeScale(), _time.IsLockedTimeScalesUnlocked));
    }

    public void Dispose() => _player.Dispose();

    /// <summary>Lets game time pass, ten seconds in a frame at most.</summary>
    private void PlayFor(double seconds)
    {
        var clock = _player.Program.Services.Get<Clock>();
        clock.TimeScale = 100;
        for (; seconds > 0; seconds -= 10)
            _player.Frame(Math.Min(seconds, 10) / clock.TimeScale);

        clock.TimeScale = 1;
    }
}
