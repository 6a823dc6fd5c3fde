using System.Globalization;
using Client.Hud;
using Client.Views;
using Foundation.Services;
using Foundation.Storage;
using Foundation.Texts;
using Game.Analytics;
using Game.Configuration.Keys;
using Game.Rewards.Daily;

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
    [Service] private TimeProvider _time;
    [Service] private IPreferences _preferences;
    [Service] private IApplication _application;
    [Service] private AnalyticsManager _events;
    [Service] private PlaytimeDataSaver _playtime;
    private DailyTimer? _lastTrip;
    private int _trips;

    public double SecondsOfRest
    {
        get
        {
            var wentAt = LastTrip.LastClaimTime;
            var left = LastTrip.GetRemainingTime().TotalSeconds;

            // The clock was set back, and he rests from now on. Unsaved, he would begin anew at each start of the game.
            if (LastTrip.LastClaimTime != wentAt)
                Keep(LastTrip.LastClaimTime);

            return left;
        }
    }

    /// <summary>It outlasts the program, or he would be back at once for whoever closes the game and goes on.</summary>
    private DailyTimer LastTrip => _lastTrip ??= new DailyTimer(Rest, _time)
    {
        LastClaimTime = DateTime.TryParse(
            _preferences.GetString(PreferenceKeys.CourierTrip), CultureInfo.InvariantCulture, out var wentAt) ? wentAt : default,
    };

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
        Keep(LastTrip.LastClaimTime = _time.GetLocalNow().DateTime);
        Say(Couriers[_trips++ % Couriers.Length]);
        onCompleted?.Invoke(true);
        Note("video_ads_watch", "watched");
        _playtime.OnAdWatched(hasNetwork);

        void Note(string name, string result) => _events.CustomEvent(
            name, ("ad_type", "rewarded"), ("placement", placement), ("connection", hasNetwork ? 1 : 0), ("result", result));
    }

    private void Keep(DateTime trip) =>
        _preferences.SetString(PreferenceKeys.CourierTrip, trip.ToString("s", CultureInfo.InvariantCulture));

    private void Say(string line) => _scenes.Active?.Find<NotificationManager>()?.ShowNotification(line, isHiddenAfterwards: true);
}
