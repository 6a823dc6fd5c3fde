using Foundation.Storage;
using Game.Analytics;
using Worlds;

namespace Game.Tests.Analytics;

public sealed class AnalyticsTests : IDisposable
{
    private readonly PaperGame _game = new();

    [Fact]
    public void Events_are_kept_only_for_a_player_who_has_agreed()
    {
        var folder = _game.Program.Get<DataFolder>();
        var analytics = _game.Program.Get<AnalyticsManager>();

        analytics.CustomEvent("Secret");
        _game.Program.Get<PlayerConsent>().IsGiven = true;
        analytics.CustomEvent("War", ("country", "spain_country"));
        analytics.CustomEvent("Peace");
        analytics.Dispose();

        var lines = File.ReadAllLines(folder.PathOf(AnalyticsManager.FileName));
        Assert.Equal(2, lines.Length);
        Assert.Contains("""
            "Name":"War","Parameters":{"country":"spain_country"}
            """, lines[0]);
    }

    public void Dispose() => _game.Dispose();
}
