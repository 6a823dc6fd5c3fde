using System.Globalization;
using Foundation.Storage;
using Newtonsoft.Json;

namespace Client.Screens.GameMenu;

/// <summary>Keeps what players report in their own folder, where they can pick it up and send it to whom they like.</summary>
public sealed class FeedbackOutbox
{
    private DataFolder _folder = null!;
    private TimeProvider _time = null!;

    public void Construct(DataFolder folder, TimeProvider time) => (_folder, _time) = (folder.Folder("Feedback"), time);

    /// <param name="typeName">"Bug" or "Task".</param>
    /// <param name="screenshot">As PNG.</param>
    public Task Keep(string title, string description, string typeName, byte[]? screenshot = null)
    {
        var name = _time.GetLocalNow().ToString("yyyy-MM-dd HH.mm.ss", CultureInfo.InvariantCulture);
        var report = JsonConvert.SerializeObject(new { title, description, typeName }, Formatting.Indented);
        return Task.Run(() =>
        {
            _folder.WriteText(name + ".json", report);
            if (screenshot != null)
                _folder.Write(name + ".png", stream => stream.Write(screenshot));
        });
    }
}
