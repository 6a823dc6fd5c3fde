using Foundation.Logging;
using Foundation.Services;
using Foundation.Storage;
using Foundation.Time;
using Game.Configuration.Keys;
using Newtonsoft.Json;

namespace Game.Analytics;

/// <summary>Whether the game may keep a record of what is done in it: only after the player has said yes.</summary>
public sealed partial class PlayerConsent
{
    [Service] private IPreferences _preferences;

    /// <summary>Whether he has answered yet.</summary>
    public bool IsKnown => _preferences.Has(PreferenceKeys.TermsAccepted);

    public bool IsGiven
    {
        get => _preferences.GetInt(PreferenceKeys.TermsAccepted) != 0;
        set => _preferences.SetInt(PreferenceKeys.TermsAccepted, value ? 1 : 0);
    }
}

/// <summary>Writes what happens in the game into a file of the player's own folder, one event a line, if he has agreed to it.</summary>
/// <remarks>The file never leaves the machine. It is read there to balance the game.</remarks>
public sealed partial class AnalyticsManager : IDisposable
{
    public const string FileName = "Analytics/events.jsonl";

    /// <summary>The older part of the record. Both files together hold some years of play.</summary>
    private const string OldFileName = "Analytics/events.old.jsonl";

    /// <summary>Bytes. A longer record becomes the older part, and a new one begins.</summary>
    private const long LongestFile = 20_000_000;

    private readonly WorkQueue _writing = new();
    [Service] private DataFolder _folder;
    [Service] private TimeProvider _time;
    [Service] private PlayerConsent _consent;
    private bool _isRefused;

    public void CustomEvent(string name, params ReadOnlySpan<(string Name, object Value)> parameters)
    {
        if (!_consent.IsGiven)
            return;

        var named = new Dictionary<string, object>();
        foreach (var (parameter, value) in parameters)
            named.Add(parameter, value);

        var entry = new { Time = _time.GetUtcNow(), Name = name, Parameters = named };
        _writing.Run(() => Append(JsonConvert.SerializeObject(entry) + "\n")).Forget();
    }

    /// <summary>Waits until all is written.</summary>
    public void Dispose() => _writing.RunHere(() => true);

    /// <returns>False when the disk is full or read-only. The next event tries again, but the failure is logged once.</returns>
    private bool Append(string line)
    {
        try
        {
            var path = _folder.PathOf(FileName);
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            if (new FileInfo(path) is { Exists: true, Length: > LongestFile })
                File.Move(path, _folder.PathOf(OldFileName), overwrite: true);

            File.AppendAllText(path, line);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            if (!_isRefused)
                LoggingSystem.LogError($"The diary can't be written: {failure.Message}", LogChannel.Data);

            _isRefused = true;
            return false;
        }
    }
}
