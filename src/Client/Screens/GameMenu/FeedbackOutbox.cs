using System.Globalization;
using Foundation.Logging;
using Foundation.Services;
using Foundation.Storage;
using Newtonsoft.Json;

namespace Client.Screens.GameMenu;

/// <summary>What became of a report.</summary>
public enum ReportFate
{
    Kept,
    Sent,
    Lost,
}

/// <summary>Keeps the player's reports in their own folder, and sends them if there is an address.</summary>
public sealed partial class FeedbackOutbox
{
    [Service] private DataFolder _folder;
    [Service] private TimeProvider _time;
    [Service] private ChorelaneAPI? _tracker;

    public string Path => Reports.Path;

    private DataFolder Reports => _folder.Folder("Feedback");

    /// <summary>Whether reports leave this machine.</summary>
    public bool IsSending => _tracker != null;

    /// <param name="typeName">"Bug" or "Task".</param>
    public async Task<ReportFate> Keep(string title, string description, string typeName)
    {
        var name = _time.GetLocalNow().ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture);
        var report = JsonConvert.SerializeObject(new { title, description, typeName }, Formatting.Indented);
        var isKept = await Task.Run(() => TryWrite(name, report));
        if (_tracker != null && await _tracker.CreateTask(title, description, typeName) != null)
            return ReportFate.Sent;

        return isKept ? ReportFate.Kept : ReportFate.Lost;
    }

    private bool TryWrite(string name, string report)
    {
        try
        {
            Reports.WriteText(name + ".json", report);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            LoggingSystem.LogError($"A report can't be written: {failure.Message}");
            return false;
        }
    }
}
