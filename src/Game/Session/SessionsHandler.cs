using System.Globalization;
using Foundation.Services;
using Foundation.Storage;
using Game.Configuration.Keys;

namespace Game.Session;

/// <summary>Remembers when the player was last here.</summary>
public sealed partial class SessionsHandler
{
    private const string Format = "g";

    [Service] private IPreferences _preferences;
    [Service] private TimeProvider _time;

    private DateTime Now => _time.GetLocalNow().DateTime;

    public void HandleLastSession() =>
        _preferences.SetString(PreferenceKeys.LastSession, Now.ToString(Format, CultureInfo.InvariantCulture));

    /// <returns>The earliest of all dates before the first session.</returns>
    public DateTime GetLastSession() =>
        DateTime.TryParse(_preferences.GetString(PreferenceKeys.LastSession), CultureInfo.InvariantCulture, out var date)
            ? date
            : DateTime.MinValue;

    public bool IsLastSessionExpiredByTime(float minutes) => (Now - GetLastSession()).TotalMinutes > minutes;
}
