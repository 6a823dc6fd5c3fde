using System.Globalization;
using System.Runtime.InteropServices;
using Engine.Display;
using Foundation.Services;
using Foundation.Time;

namespace Client.Screens.GameMenu;

/// <summary>What every report says of the program, of the machine and of the time played. The player can read it before.</summary>
public sealed partial class ReportFacts
{
    [Service] private IApplication _application;
    [Service] private Stage _stage;
    [Service] private Clock _clock;
    [Service] private TimeProvider _time;

    public string ScreenRatio => $"Screen ratio: {_stage.Surface.Size.Width} : {_stage.Surface.Size.Height}";

    public string Device
    {
        get
        {
            var device = _application.Device;
            return string.Create(CultureInfo.InvariantCulture, $"""
                OS: {device.System}
                CPU: {device.Processor}
                RAM: {device.MemoryMegabytes} MB
                GPU: {device.Graphics} ({device.GraphicsInterface})
                LANG: {device.Language}
                """);
        }
    }

    /// <summary>The parts of a report below the player's own words, as they are now.</summary>
    public IReadOnlyList<ReportSection> Gather(bool withDevice)
    {
        var (played, now) = (TimeSpan.FromSeconds(_clock.RealTime), _time.GetLocalNow());
        List<ReportSection> sections =
        [
            new(
                "App Info",
                $"Meridian\nv{_application.Version} ({RuntimeInformation.RuntimeIdentifier})\n{RuntimeInformation.FrameworkDescription}"),
        ];
        if (withDevice)
            sections.Add(new("System Info", Device));

        sections.Add(new("Play Time", string.Create(
            CultureInfo.InvariantCulture, $"{(int)played.TotalHours}:{played.Minutes:00}h (Local Time: {now:yyyy-MM-dd HH:mm})")));
        return sections;
    }
}

/// <summary>A part of a report with a heading of its own.</summary>
public sealed record ReportSection(string Heading, string Facts)
{
    public override string ToString() => $"\n\n--- {Heading} ---\n{Facts}";
}
