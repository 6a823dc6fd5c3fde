using Foundation.Services;
using Foundation.Storage;
using Foundation.Time;
using Game.Configuration.Keys;

namespace Game.Analytics;

/// <summary>Counts how long the player has played in all his games, and notes it in his diary from time to time.</summary>
/// <remarks>Without consent to the record, the time isn't counted either.</remarks>
public sealed partial class PlaytimeDataSaver : IInitializable, ITickable, IDisposable
{
    /// <summary>Watched rewards are reported one by one up to this number.</summary>
    private const int LastNumber = 20;

    /// <summary>Seconds of play that are reported: often at first, when most players leave for good.</summary>
    private static readonly int[] Marks = [5, 15, 60, 180, 300, 600, 900, 1800, 3600, 7200, 10800, 18000, 36000, 72000, 108000];

    [Service] private IPreferences _preferences;
    [Service] private PlayerConsent _consent;
    [Service] private AnalyticsManager _events;
    [Service] private Clock _clock;

    /// <summary>None where the rules are played without a window.</summary>
    [Service] private IApplication? _application;

    private int _reached;

    public double TotalPlaytimeSec { get; private set; }

    public void Initialize()
    {
        TotalPlaytimeSec = _preferences.GetFloat(PreferenceKeys.Playtime);
        _reached = CountReached();
        _application?.OnFocusChanged += KeepWhenLeft;
        _application?.OnQuitting += KeepAtEnd;
    }

    public void Tick()
    {
        // Time in another window isn't playing time.
        if (_application?.HasFocus == false || !_consent.IsGiven)
            return;

        TotalPlaytimeSec += _clock.UnscaledDeltaTime;
        if (_reached == Marks.Length || TotalPlaytimeSec < Marks[_reached])
            return;

        _events.CustomEvent("playtime", ("time", Marks[_reached++]));
        Keep();
    }

    /// <summary>The player has waited for a reward to its end, or has left before.</summary>
    public void OnAdWatched(bool hasNetwork)
    {
        if (!_consent.IsGiven)
            return;

        var number = _preferences.GetInt(PreferenceKeys.RewardsCounter) + 1;
        _preferences.SetInt(PreferenceKeys.RewardsCounter, number);
        _events.CustomEvent(
            number > LastNumber ? $"rewarded_{LastNumber}+" : $"rewarded_{number}",
            ("playtime_range", GetRangeString()),
            ("internet", hasNetwork));
    }

    /// <returns>The two marks between which the player stands: [15..60].</returns>
    public string GetRangeString()
    {
        var next = CountReached();
        return next == Marks.Length ? $">{Marks[^1]}]" : $"[{(next == 0 ? 0 : Marks[next - 1])}..{Marks[next]}]";
    }

    public void Dispose()
    {
        _application?.OnFocusChanged -= KeepWhenLeft;
        _application?.OnQuitting -= KeepAtEnd;
    }

    private int CountReached() => Array.FindLastIndex(Marks, mark => mark <= TotalPlaytimeSec) + 1;

    private void Keep() => _preferences.SetFloat(PreferenceKeys.Playtime, (float)TotalPlaytimeSec);

    private void KeepWhenLeft(bool hasFocus)
    {
        if (!hasFocus && _consent.IsGiven)
            Keep();
    }

    private Task<bool> KeepAtEnd()
    {
        KeepWhenLeft(hasFocus: false);
        return Task.FromResult(true);
    }
}
