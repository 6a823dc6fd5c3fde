using Game.Progress.Leaders;
using Game.World.Countries;
using Game.World.Records;
using Worlds;

namespace Game.Tests.World;

/// <summary>What holds in every world, whatever has happened in it.</summary>
internal static class WorldLaws
{
    internal static void Check(PlayedWorld played, WorldData world)
    {
        // Completes a conquest that is still under way.
        played.Settle();

        var countries = played.Get<IWorldCountriesManager>();
        var leaders = played.Get<ILeadersDataManager>();

        foreach (var country in world.AllCountries!)
        {
            var owner = countries.GetCountryOwner(country.Key);
            Assert.True(owner != null, $"{country.Key} belongs to nobody");
            Assert.True(owner.IsPlayerCountry(country.Key), $"{owner.Key} owns {country.Key} without knowing it");
            Assert.True(country.Armies.Armies.Count > 0, $"{country.Key} has no armies");
            Assert.True(country.Buildings.Count > 0, $"{country.Key} has no buildings");
            Assert.True(country.StrategicResources.GetResourceCount() > 0, $"{country.Key} has no resources");
            Assert.True(country.BaseOwnerPlayerKey != null, $"{country.Key} is nobody's home");
            Assert.True(float.IsFinite(countries.GetCountryIncome(country.Key).TotalIncome), $"{country.Key} has no finite income");
            Assert.True(
                float.IsFinite(countries.GetColonizedCountryIncome(country.Key).TotalIncome),
                $"{country.Key} has no finite income as a colony");
        }

        foreach (var player in world.GetAllPlayers())
        {
            Assert.True(leaders.GetLeaderInfo(player.Leader!.Key) != null, $"{player.Key} has no leader");
            Assert.True(player.Color != null, $"{player.Key} has no colour");
            foreach (var colony in player.ColonizedCountriesKeys)
                Assert.True(
                    world.GetCountry(colony)!.CurrentOwnerPlayerKey == player.Key, $"{player.Key} still lists {colony}, which he has lost");
        }
    }
}
