using Client.Audio;
using Foundation.Services;
using Foundation.Texts;
using Foundation.Time;
using Game.Analytics;

namespace Client.Advertising;

/// <summary>Shows what the player watches for a reward.</summary>
public interface IAdsProvider
{
    /// <param name="placement">Where the player was asked.</param>
    /// <param name="onCompleted">Hears exactly once whether the reward is earned.</param>
    void ShowReward(string placement, Action<bool>? onCompleted);

    /// <summary>Until there is something to watch again; 0 when that is now.</summary>
    double SecondsOfRest { get; }
}

/// <inheritdoc cref="IAdsProvider"/>
/// <remarks>Nobody advertises in this game. One panel of its own stands for all that would be watched.</remarks>
public sealed class AdsProvider : IAdsProvider
{
    /// <summary>Real seconds in which the courier rests. Always at hand, he would earn more than a whole country.</summary>
    private const double Rest = 180;

    private Engine.Objects.Scenes _scenes = null!;
    private IMusicManager _music = null!;
    private ITermTables _terms = null!;
    private Clock _clock = null!;
    private IApplication _application = null!;
    private AnalyticsManager _events = null!;
    private PlaytimeDataSaver _playtime = null!;
    private double _backAt;
    private int _trips;

    public double SecondsOfRest => Math.Max(_backAt - _clock.RealTime, 0);

    public void Construct(
        Engine.Objects.Scenes scenes,
        IMusicManager music,
        ITermTables terms,
        Clock clock,
        IApplication application,
        AnalyticsManager events,
        PlaytimeDataSaver playtime)
    {
        _scenes = scenes;
        _music = music;
        _terms = terms;
        _clock = clock;
        _application = application;
        _events = events;
        _playtime = playtime;
    }

    public void ShowReward(string placement, Action<bool>? onCompleted) => Show(placement, onCompleted).Forget();

    private async Task Show(string placement, Action<bool>? onCompleted)
    {
        if (SecondsOfRest > 0 && _scenes.Active is { } waiting)
        {
            await HousePanel.SayWhenBack(waiting, _terms, () => SecondsOfRest);
            onCompleted?.Invoke(false);
            return;
        }

        var hasNetwork = _application.HasNetwork;
        Note("video_ads_available", "available");
        Note("video_ads_started", "available");
        _music.StopImmediately();
        try
        {
            var isEarned = _scenes.Active is { } scene && await HousePanel.Watch(scene, _trips++);
            if (isEarned)
                _backAt = _clock.RealTime + Rest;

            onCompleted?.Invoke(isEarned);
            Note("video_ads_watch", isEarned ? "watched" : "canceled");
            _playtime.OnAdWatched(hasNetwork);
        }
        finally
        {
            _music.ContinueMusic();
        }

        void Note(string name, string result) => _events.CustomEvent(
            name, ("ad_type", "rewarded"), ("placement", placement), ("connection", hasNetwork ? 1 : 0), ("result", result));
    }
}
