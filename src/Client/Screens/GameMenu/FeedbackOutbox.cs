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
    /// <param name="files">They lie beside the report. Only its words are sent.</param>
    /// <param name="whenSafe">Called as soon as the report can't be lost any more. It may still be on its way.</param>
    public async Task<ReportFate> Keep(
        string title, string description, string typeName, IReadOnlyList<FileData>? files = null, Action? whenSafe = null)
    {
        var name = _time.GetLocalNow().ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture);
        var report = JsonConvert.SerializeObject(new { title, description, typeName }, Formatting.Indented);
        var isKept = await Task.Run(() => TryWrite(name, report, files ?? []));
        if (isKept)
            whenSafe?.Invoke();

        if (_tracker == null || await _tracker.CreateTask(title, description, typeName) == null)
            return isKept ? ReportFate.Kept : ReportFate.Lost;

        if (!isKept)
            whenSafe?.Invoke();

        return ReportFate.Sent;
    }

    /// <returns>The name of the text that tells the player what became of his report.</returns>
    public string GetThanks(ReportFate fate) => fate switch
    {
        ReportFate.Sent => Terms.ReportSent,
        ReportFate.Kept => IsSending ? Terms.ReportNotSent : Terms.ReportKept,
        _ => Terms.ReportLost,
    };

    private bool TryWrite(string name, string report, IReadOnlyList<FileData> files)
    {
        try
        {
            // The number keeps two files of the same name apart.
            for (var i = 0; i < files.Count; i++)
                Reports.Write($"{name} {i + 1} {files[i].GetNameOnDisk(_time)}", stream => stream.Write(files[i].Data));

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
