using Game.Progress.Leaders;
using Game.Tests.Configuration;
using Game.World.Countries;

namespace Game.Tests.Progress;

public sealed class LeadersTests(ShippedData data) : IClassFixture<ShippedData>
{
    [Fact]
    public async Task A_leader_is_the_same_person_after_a_restart()
    {
        var next = new ShippedData();
        await next.InitializeAsync();
        var before = data.Services.Get<ILeadersDataManager>();
        var after = next.Services.Get<ILeadersDataManager>();

        Assert.Equal(before.GetAllLeadersInfo().Select(Describe), after.GetAllLeadersInfo().Select(Describe));
        Assert.Equal(
            before.GenerateRandomLeadersInfo(3, "spain_country", withBonusCards: true).Select(Describe),
            after.GenerateRandomLeadersInfo(3, "spain_country", withBonusCards: true).Select(Describe));
        await next.DisposeAsync();
    }

    [Fact]
    public void No_portrait_is_used_twice_before_all_are_in_use()
    {
        var faces = data.Services.Get<LeaderBonusesAssets>().All.Portraits.Count;

        Assert.Equal(
            faces,
            data.Services.Get<ILeadersDataManager>().GetAllLeadersInfo().Take(faces).Select(leader => leader.FullImage).Distinct().Count());
    }

    [Fact]
    public void Every_leader_brings_two_bonuses_whichever_they_are()
    {
        var leaders = data.Services.Get<ILeadersDataManager>().GetAllLeadersInfo();
        Assert.All(leaders, leader => Assert.Equal(2, leader.Modificators.Distinct().Count()));
        Assert.Equal(
            data.Services.Get<LeaderBonusesAssets>().All.Bonuses.Count,
            leaders.SelectMany(leader => leader.Modificators).Distinct().Count());
    }

    [Fact]
    public async Task A_country_without_leaders_in_the_data_gets_three_generated_ones_that_a_saved_game_finds_again()
    {
        var country = new CountrySettingsData { Key = "atlantis_country", Leaders = ["poseidon"] };
        var today = new ShippedData();
        await today.InitializeAsync();
        var chosen = today.Services.Get<ILeadersDataManager>().GetLeadersOf(country);
        await today.DisposeAsync();

        var tomorrow = new ShippedData();
        await tomorrow.InitializeAsync();
        var leaders = tomorrow.Services.Get<ILeadersDataManager>();
        leaders.GetLeadersOf(country);

        Assert.Equal(LeadersSettings.LeadersCount, chosen.Count);
        Assert.All(chosen, leader => Assert.Equal(leader.Name, leaders.GetLeaderInfo(leader.Key)?.Name));
        await tomorrow.DisposeAsync();
    }

    private static string Describe(ILeaderInfo leader) =>
        $"{leader.Key} {leader.Name} {leader.FullImage} {string.Join(' ', ((LeaderInfo)leader).Skills)} "
            + $"{string.Join(' ', leader.Modificators.Select(bonus => bonus.Key))}";
}
