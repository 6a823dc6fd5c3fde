using Client.Advertising;
using Client.Audio;
using Driver;
using Engine.Input;
using Engine.Sound;
using Engine.Widgets;
using Foundation.Storage;
using Foundation.Texts;
using Game.Analytics;
using Worlds;

namespace Client.Tests.Advertising;

public sealed class HousePanelTests : IDisposable
{
    private readonly Player _player = new();
    private readonly List<bool> _answers = [];
    private readonly AdsProvider _ads = new();
    private readonly DiaryReader _diary;

    private float MusicLevel => _player.Program.Services.Get<SoundMixer>().Group("GameplayMusic").Decibels;

    public HousePanelTests()
    {
        _player.Program.Services.Add(new TermTables(ContentFolder.File("texts"))).AsAll();
        _player.Program.Services.Add<MusicManager>().AsAll();
        _player.Program.Services.AddAnalytics();
        _player.Program.Services.Add(_ads).AsAll();
        _player.Show(new Canvas());
        _diary = new DiaryReader(_player.Program.Services);
        _ads.ShowReward("test", _answers.Add);
        _player.Wait(1);
    }

    [Fact]
    public void Who_waits_for_the_courier_gets_the_reward()
    {
        Assert.Contains("The courier is on his way", _player.Texts());
        Assert.Empty(_answers);
        Assert.Equal(SoundGroup.Silence, MusicLevel);

        _player.Wait(10);

        Assert.Equal([true], _answers);
        Assert.Equal(0, MusicLevel);
        Assert.Empty(_player.Texts());
    }

    [Fact]
    public void Who_leaves_earlier_gets_none()
    {
        _player.Click((Widget)_player.Named("Close"));
        _player.Wait(10);

        Assert.Equal([false], _answers);
        var told = _diary.TakeNews().FindAll(line => !line.StartsWith("playtime", StringComparison.Ordinal));
        Assert.Equal(["video_ads_available", "video_ads_started", "video_ads_watch", "rewarded_1"], told.ConvertAll(line => line.Split(' ')[0]));
        Assert.Matches("""{"ad_type":"rewarded","placement":"test","connection":[01],"result":"canceled"}""", told[2]);
    }

    [Fact]
    public void The_courier_rests_before_he_runs_again()
    {
        _player.Wait(10);
        _ads.ShowReward("test", _answers.Add);
        _player.Wait(10);
        Assert.Contains("The courier takes a rest", _player.Texts());
        Assert.Contains("He runs for everything that you fetch, and is back in 02:45.", _player.Texts());

        _player.Press(Key.Escape);
        _player.Wait(200);
        _ads.ShowReward("test", _answers.Add);
        _player.Wait(10);

        Assert.Equal([true, false, true], _answers);
    }

    [Fact]
    public void Who_leaves_the_game_gets_none()
    {
        _player.Show(new Canvas());

        Assert.Equal([false], _answers);
    }

    public void Dispose() => _player.Dispose();
}
