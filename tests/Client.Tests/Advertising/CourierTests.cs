using Client.Advertising;
using Client.Hud;
using Driver;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Storage;
using Foundation.Texts;
using Game.Analytics;
using Worlds;

namespace Client.Tests.Advertising;

public sealed class CourierTests : IDisposable
{
    private readonly Player _player = new();
    private readonly List<bool> _answers = [];
    private readonly AdsProvider _ads = new();
    private readonly DiaryReader _diary;

    public CourierTests()
    {
        _player.Program.Services.Add(new TermTables(ContentFolder.File("texts"))).AsAll();
        _player.Program.Services.AddAnalytics();
        _player.Program.Services.Add(_ads).AsAll();
        _player.Show(new NotificationManager().Compose());
        _diary = new DiaryReader(_player.Program.Services);
        _ads.ShowReward("test", _answers.Add);
    }

    [Fact]
    public void The_courier_brings_a_reward_at_once_and_a_line_tells_who_he_was()
    {
        Assert.Equal([true], _answers);
        _player.Wait(0.5);
        Assert.Contains("A camel has brought it. It has brought its own water, too.", _player.Texts());

        var told = _diary.TakeNews().FindAll(line => !line.StartsWith("playtime", StringComparison.Ordinal));
        Assert.Equal(
            ["video_ads_available", "video_ads_started", "video_ads_watch", "rewarded_1"], told.ConvertAll(line => line.Split(' ')[0]));
        Assert.Matches("""{"ad_type":"rewarded","placement":"test","connection":[01],"result":"watched"}""", told[2]);
    }

    [Fact]
    public void The_courier_rests_before_he_runs_again()
    {
        _player.Wait(10);
        _ads.ShowReward("test", _answers.Add);
        _player.Wait(0.5);
        Assert.Contains(_player.Texts(), text => text.StartsWith(
            "Your courier has his feet up, and is back in 6:", StringComparison.Ordinal));

        _player.Wait(430);
        _ads.ShowReward("test", _answers.Add);

        Assert.Equal([true, false, true], _answers);
    }

    [Theory]
    [InlineData(60, 360)]
    [InlineData(420, 0)]
    [InlineData(-86400, 420)]
    public void The_courier_goes_on_resting_while_the_game_is_closed_and_never_longer_for_a_clock_that_was_set_back(
        int secondsUntilNextStart, int rest)
    {
        _player.Time.Now += TimeSpan.FromSeconds(secondsUntilNextStart);
        Assert.Equal(rest, StartAgain().SecondsOfRest, tolerance: 1);

        _player.Time.Now += TimeSpan.FromSeconds(100);
        Assert.Equal(Math.Max(rest - 100, 0), StartAgain().SecondsOfRest, tolerance: 1);
    }

    public void Dispose() => _player.Dispose();

    private IAdsProvider StartAgain()
    {
        var services = new Container(_player.Program.Services);
        services.Add<AdsProvider>().AsAll();
        services.Start();
        return services.Get<IAdsProvider>();
    }
}
