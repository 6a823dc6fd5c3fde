using Foundation.Logging;
using Game.Configuration;
using Game.Rewards.Daily;

namespace Game.Tests.Rewards;

public sealed class DailyRewardsTests : IDisposable
{
    private readonly DirectoryInfo _content = Directory.CreateTempSubdirectory("meridian-test-");

    public void Dispose() => _content.Delete(recursive: true);

    [Theory]
    [InlineData(null, "[DailyRewardsJsonParser] Failed to parse JSON: ")]
    [InlineData("""{"dailyRewards":[{"day":1""", "[DailyRewardsJsonParser] Failed to parse JSON: ")]
    [InlineData("""{"dailyRewards":[]}""", "[DailyRewardsJsonParser] Invalid JSON data")]
    public async Task A_broken_calendar_brings_no_presents_but_stops_no_start(string? text, string message)
    {
        var log = LoggingSystem.Listen();

        Assert.Empty((await Load(text)).Days);
        Assert.StartsWith(message, Assert.Single(log.Errors).Line);
    }

    [Fact]
    public async Task Old_names_of_resources_are_understood()
    {
        var calendar = await Load("""
            {"dailyRewards":[{"day":1,"resourceRewards":[
                {"resourceKey":"cooper","amount":5},
                {"resourceKey":"gold","amount":1}]}]}
            """);

        Assert.Equal(["copper", "gold"], Assert.Single(calendar.Days).ResourceRewards.Select(reward => reward.ResourceKey));
    }

    private async Task<DailyRewardsCalendar> Load(string? text)
    {
        if (text != null)
            await File.WriteAllTextAsync(
                Path.Combine(_content.CreateSubdirectory("JSON").FullName, "DailyRewards.json"),
                text,
                TestContext.Current.CancellationToken);

        var calendar = new DailyRewardsCalendar();
        calendar.Construct(new GameDataManager(new GameFolders(_content.FullName, _content.FullName)));
        await calendar.LoadAsync();
        return calendar;
    }
}
