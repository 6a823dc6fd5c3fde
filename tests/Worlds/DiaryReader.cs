using Foundation.Services;
using Foundation.Storage;
using Game.Analytics;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Worlds;

/// <summary>Reads the diary that the game keeps of its player. He agrees to it here.</summary>
public sealed class DiaryReader
{
    private readonly Container _program;
    private int _read;

    /// <param name="program">The services that live as long as the program.</param>
    public DiaryReader(Container program)
    {
        _program = program;
        program.Get<PlayerConsent>().IsGiven = true;
    }

    /// <returns>What it has told since the last look, such as "LoanTake {"amount":900}".</returns>
    public List<string> TakeNews()
    {
        _program.Get<AnalyticsManager>().Dispose();
        var file = _program.Get<DataFolder>().PathOf(AnalyticsManager.FileName);
        var news = File.Exists(file) ? File.ReadLines(file).Skip(_read).ToList() : [];
        _read += news.Count;
        return news.ConvertAll(line =>
        {
            var entry = JObject.Parse(line);
            return $"{entry["Name"]} {entry["Parameters"]!.ToString(Formatting.None)}";
        });
    }
}
