using Client.Advertising;
using Client.Hud;
using Client.Shell;
using Driver;
using Engine.Input;
using Engine.Widgets;
using Foundation.Storage;
using Foundation.Texts;
using Game.ComputerPlayers;
using Game.Progress.Tutorial;
using Game.Rewards.Tickets;
using Game.Session;
using Worlds;

namespace Client.Tests.Screens;

public sealed class TimePanelTests : IDisposable
{
    private readonly Player _player = new();
    private readonly ITicketsService _tickets = StandIn.For<ITicketsService>();
    private readonly IAIAttackDelayProvider _attacks = StandIn.For<IAIAttackDelayProvider>();
    private readonly GameTimeManager _time = new();
    private readonly IReadOnlyList<Button> _speeds;
    private int _ticketsLeft;

    public TimePanelTests()
    {
        var notifications = new NotificationManager();
        var services = _player.Program.Services;
        services.Add(StandIn.For<IGameDateObserver>()).As<IGameDateObserver>();
        services.Add(StandIn.For<ITutorialService>()).As<ITutorialService>();
        services.Add(_attacks).As<IAIAttackDelayProvider>();
        services.Add(_tickets).As<ITicketsService>();
        services.Add(StandIn.For<IGameplayScreensManager>()).As<IGameplayScreensManager>();
        services.Add(new TermTables(ContentFolder.File("texts"))).AsAll();
        services.Add(_time).AsAll();
        services.Add(StandIn.For<IAdsProvider>()).As<IAdsProvider>();
        services.Add(notifications);
        StandIn.Answer(_tickets, nameof(_tickets.HasTickets), count => _ticketsLeft >= (int)count[0]!);
        StandIn.Answer(_tickets, nameof(_tickets.SpendTicket), count => (_ticketsLeft -= (int)count[0]!) >= 0);
        _player.Show(new Canvas { Children = [TimePanel.Compose()] }, notifications.Compose());
        _speeds = _player.Find<TimePanel>()!.Speeds;
    }

    [Fact]
    public void The_peace_of_the_beginning_stands_below_the_date_until_it_ends()
    {
        foreach (var (left, read) in ((float, string?)[])[
            (460, "No attacks: 7:40"),
            (59.2f, "No attacks: 1:00"),
            (0.5f, "No attacks: 0:01"),
            (0, null),
        ])
        {
            StandIn.Answer(_attacks, "get_" + nameof(_attacks.StartTruceLeft), _ => left);
            _player.Frame();
            Assert.Equal(read, _player.Texts().FirstOrDefault(text => text.StartsWith("No attacks", StringComparison.Ordinal)));
        }
    }

    private float Speed => _time.GetCurrentGameTimeScale();

    private int Selected => _speeds.ToList().FindIndex(speed => speed.IsSelected);

    [Fact]
    public void Space_stops_the_time_and_lets_it_run_on_as_fast_as_before()
    {
        _player.Press(Key.Digit2);
        Assert.Equal((2f, 2), (Speed, Selected));

        _player.Press(Key.Space);
        Assert.Equal((0f, 0), (Speed, Selected));

        _player.Press(Key.Space);
        Assert.Equal((2f, 2), (Speed, Selected));

        // The game has slowed down by itself.
        _time.SetGameTimeScale(1, isSetCurrentNormalTime: true);
        _player.Press(Key.Space);
        _player.Press(Key.Space);
        Assert.Equal((1f, 1), (Speed, Selected));
    }

    [Fact]
    public void A_key_says_why_a_speed_is_locked_and_spends_nothing()
    {
        _ticketsLeft = 1;
        _player.Press(Key.Digit3);
        _player.Press(Key.Digit3);
        _player.Wait(0.3);

        Assert.Equal((1f, 1), (Speed, _ticketsLeft));
        Assert.Single(_player.Texts(), text => text.StartsWith("Click this speed to run three times as fast", StringComparison.Ordinal));
    }

    [Theory]
    [InlineData(1, "diploma", true)]
    [InlineData(0, "running-shoe", false)]
    public void The_price_of_a_locked_speed_stands_on_its_button(int tickets, string sign, bool isCounted)
    {
        StandIn.Answer(_tickets, "get_" + nameof(_tickets.CurrentTickets), _ => tickets);
        StandIn.Raise(_tickets, nameof(_tickets.OnTicketsChanged), tickets);
        _player.Frame();
        Assert.Contains(_speeds[^1].AllBelow<Image>(), image => image.ActiveInHierarchy && image.Picture?.Name == "icons/" + sign);
        Assert.Equal(isCounted, _speeds[^1].AllBelow<Label>().Any(label => label is { ActiveInHierarchy: true, Text: "1" }));
    }

    [Fact]
    public void While_the_courier_is_away_the_locked_speed_tells_when_he_is_back()
    {
        StandIn.Answer(_tickets, "get_" + nameof(_tickets.CurrentTickets), _ => 0);
        StandIn.Raise(_tickets, nameof(_tickets.OnTicketsChanged), 0);
        StandIn.Answer(_player.Program.Services.Get<IAdsProvider>(), "get_" + nameof(IAdsProvider.SecondsOfRest), _ => 420.0);
        _player.Frame();
        Assert.DoesNotContain(
            _speeds[^1].AllBelow<Image>(), image => image.ActiveInHierarchy && image.Picture?.Name == "icons/running-shoe");
        Assert.Contains(_speeds[^1].AllBelow<Label>(), label => label is { ActiveInHierarchy: true, Text: "7:00" });
    }

    public void Dispose() => _player.Dispose();
}
