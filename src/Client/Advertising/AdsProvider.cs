using Client.Hud;
using Client.Views;
using Foundation.Services;
using Foundation.Texts;
using Foundation.Time;
using Game.Analytics;

namespace Client.Advertising;

/// <summary>Gives rewards for which the player would otherwise pay a ticket.</summary>
public interface IAdsProvider
{
    /// <param name="placement">Where the player was asked.</param>
    /// <param name="onCompleted">Hears exactly once whether the reward is earned.</param>
    /// <param name="isAtOnce">Whether he goes even while he should rest. He rests afterwards.</param>
    void ShowReward(string placement, Action<bool>? onCompleted, bool isAtOnce = false);

    /// <summary>Until there is something to earn again; 0 when that is now.</summary>
    double SecondsOfRest { get; }
}

/// <inheritdoc cref="IAdsProvider"/>
/// <remarks>The game has no advertisements: a courier brings the reward at once, and a line tells who he was.</remarks>
public sealed partial class AdsProvider : IAdsProvider
{
    /// <summary>Real seconds between two rewards by courier. Shorter, collecting them would become a chore.</summary>
    private const double Rest = 420;

    /// <summary>Each trip is another one's turn.</summary>
    private static readonly string[] Couriers =
    [
        Terms.CourierCamel, Terms.CourierPenguin, Terms.CourierOstrich, Terms.CourierLocomotive,
        Terms.CourierElephant, Terms.CourierHound, Terms.CourierDrone, Terms.CourierSteamer,
    ];

    [Service] private Engine.Objects.Scenes _scenes;
    [Service] private ITermTables _terms;
    [Service] private Clock _clock;
    [Service] private IApplication _application;
    [Service] private AnalyticsManager _events;
    [Service] private PlaytimeDataSaver _playtime;
    private double _backAt;
    private int _trips;

    public double SecondsOfRest => Math.Max(_backAt - _clock.RealTime, 0);

    public void ShowReward(string placement, Action<bool>? onCompleted, bool isAtOnce = false)
    {
        if (SecondsOfRest > 0 && !isAtOnce)
        {
            Say(string.Format(null, _terms.GetTranslation(Terms.CourierBack) ?? "{0}", Figures.Clock(Math.Ceiling(SecondsOfRest))));
            onCompleted?.Invoke(false);
            return;
        }

        var hasNetwork = _application.HasNetwork;
        Note("video_ads_available", "available");
        Note("video_ads_started", "available");
        _backAt = _clock.RealTime + Rest;
        Say(Couriers[_trips++ % Couriers.Length]);
        onCompleted?.Invoke(true);
        Note("video_ads_watch", "watched");
        _playtime.OnAdWatched(hasNetwork);

        void Note(string name, string result) => _events.CustomEvent(
            name, ("ad_type", "rewarded"), ("placement", placement), ("connection", hasNetwork ? 1 : 0), ("result", result));
    }

    private void Say(string line) => _scenes.Active?.Find<NotificationManager>()?.ShowNotification(line, isHiddenAfterwards: true);
}
