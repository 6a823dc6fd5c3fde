using Foundation.Logging;
using Foundation.Services;
using Foundation.Storage;
using Game.Analytics;
using Game.Configuration.Keys;
using Worlds;

namespace Game.Tests.Analytics;

public sealed class AnalyticsTests : IDisposable
{
    private readonly PaperGame _game = new();

    [Fact]
    public void Events_are_kept_only_for_a_player_who_has_agreed()
    {
        var folder = _game.Program.Get<DataFolder>();
        var analytics = _game.Program.Get<AnalyticsManager>();

        analytics.CustomEvent("Secret");
        _game.Program.Get<PlayerConsent>().IsGiven = true;
        analytics.CustomEvent("War", ("country", "spain_country"));
        analytics.CustomEvent("Peace");
        analytics.Dispose();

        var lines = File.ReadAllLines(folder.PathOf(AnalyticsManager.FileName));
        Assert.Equal(2, lines.Length);
        Assert.Contains("""
            "Name":"War","Parameters":{"country":"spain_country"}
            """, lines[0]);
    }

    [Fact]
    public void A_diary_that_cannot_be_written_does_not_stop_the_game_and_is_reported_once()
    {
        var log = LoggingSystem.Listen();
        File.WriteAllText(_game.Program.Get<DataFolder>().PathOf("Analytics"), "");
        _game.Program.Get<PlayerConsent>().IsGiven = true;

        for (var i = 0; i < 3; i++)
            _game.Program.Get<AnalyticsManager>().CustomEvent("War");

        _game.Program.Get<AnalyticsManager>().Dispose();
        Assert.Single(log.Errors);
    }

    [Fact]
    public void A_long_diary_goes_on_in_a_new_file()
    {
        var diary = new DiaryReader(_game.Program);
        var folder = _game.Program.Get<DataFolder>().Folder("Analytics");
        folder.WriteText("events.jsonl", new string('\n', 20_000_001));

        _game.Program.Get<AnalyticsManager>().CustomEvent("War");

        Assert.Equal(["War {}"], diary.TakeNews());
        Assert.Equal(["events.jsonl", "events.old.jsonl"], folder.Files());
    }

    [Fact]
    public void Played_time_goes_on_with_the_next_session_and_stands_still_for_who_is_away_or_keeps_no_diary()
    {
        var window = StandIn.For<IApplication>();
        StandIn.Answer(window, "get_HasFocus", _ => true);
        using var before = Start(window);
        Play(before, 10);
        Assert.Equal(0, before.TotalPlaytimeSec);

        var diary = new DiaryReader(_game.Program);
        Play(before, 20);
        StandIn.Answer(window, "get_HasFocus", _ => false);
        StandIn.Raise(window, nameof(window.OnFocusChanged), false);
        Play(before, 100);
        Assert.Equal(20, before.TotalPlaytimeSec, 0.1);

        StandIn.Answer(window, "get_HasFocus", _ => true);
        using var after = Start(window);
        Play(after, 41);
        Assert.Equal(["""playtime {"time":5}""", """playtime {"time":15}""", """playtime {"time":60}"""], diary.TakeNews());
    }

    [Theory]
    [InlineData(0, "[0..5]")]
    [InlineData(42, "[15..60]")]
    [InlineData(108000, ">108000]")]
    public void Rewards_are_numbered_up_to_twenty_and_told_with_the_time_played(float seconds, string range)
    {
        _game.Program.Get<IPreferences>().SetFloat(PreferenceKeys.Playtime, seconds);
        _game.Program.Get<IPreferences>().SetInt(PreferenceKeys.RewardsCounter, 19);
        var diary = new DiaryReader(_game.Program);
        using var playtime = Start(StandIn.For<IApplication>());

        playtime.OnAdWatched(hasNetwork: false);
        playtime.OnAdWatched(hasNetwork: false);

        var told = $$"""{"playtime_range":"{{range}}","internet":false}""";
        Assert.Equal([$"rewarded_20 {told}", $"rewarded_20+ {told}"], diary.TakeNews());
    }

    public void Dispose() => _game.Dispose();

    private PlaytimeDataSaver Start(IApplication window)
    {
        var playtime = new PlaytimeDataSaver();
        var program = _game.Program;
        playtime.Construct(
            program.Get<IPreferences>(), program.Get<PlayerConsent>(), program.Get<AnalyticsManager>(), _game.Loop.Clock, window);
        playtime.Initialize();
        return playtime;
    }

    private void Play(PlaytimeDataSaver playtime, double seconds)
    {
        for (var i = 0; i < seconds * 10; i++)
        {
            _game.Loop.Clock.Advance(0.1);
            playtime.Tick();
        }
    }
}
