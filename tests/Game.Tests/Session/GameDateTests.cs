using Game.Session;
using Game.World;
using Worlds;

namespace Game.Tests.Session;

public sealed class GameDateTests : IDisposable
{
    private readonly PaperGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_year_is_told_before_the_month_and_the_month_before_the_day()
    {
        var world = _game.MakeWorld();
        using var played = new PlayedWorld(_game);
        var date = played.Get<IGameDateService>();
        var said = new List<string>();
        date.OnDateChanged += said.Add;
        date.OnMonthChanged += month => said.Add("month " + month);
        date.OnYearChanged += year => said.Add("year " + year);
        _game.Program.Get<IWorldDataManager>().GetCurrentWorldData()!.GameTime = new DateTime(2031, 12, 31);

        date.Tick(1);
        date.Tick(1);
        date.DEBUG_AddMonths(12);

        Assert.Equal(["31 Dec 2031", "year 2032", "month 1", "1 Jan 2032", "year 2033", "1 Jan 2033"], said);
        Assert.Equal(new DateTime(2033, 1, 1), world.GameTime);

        // A date is rounded to whole milliseconds, also after short frames.
        date.Tick(0.0166667f);
        Assert.Equal(0, world.GameTime.Ticks % TimeSpan.TicksPerMillisecond);
    }

    [Fact]
    public void A_listener_of_the_date_is_called_at_once_and_until_it_unregisters()
    {
        _game.MakeWorld();
        using var played = new PlayedWorld(_game);
        _game.Program.Get<IWorldDataManager>().GetCurrentWorldData()!.GameTime = new DateTime(2031, 3, 7);
        var observer = played.Get<IGameDateObserver>();
        var (stays, leaves) = (new Label(), new Label());
        observer.RegisterListener(stays);
        observer.RegisterListener(stays);
        observer.RegisterListener(leaves);
        observer.UnregisterListener(leaves);

        played.Get<IGameDateService>().Tick(2);

        Assert.Equal(["7 Mar 2031", "7 Mar 2031", "8 Mar 2031"], stays.Texts);
        Assert.Equal(["7 Mar 2031"], leaves.Texts);
    }

    private sealed class Label : IGameDateSubscriber
    {
        public List<string> Texts { get; } = [];

        public void Invoke(string date) => Texts.Add(date);
    }
}
