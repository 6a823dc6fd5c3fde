using Game.World.Countries;
using Worlds;

namespace Game.Tests.World;

public sealed class CountriesTests(PaperGame game) : IClassFixture<PaperGame>
{
    [Fact]
    public void Whoever_loses_a_country_hears_of_it_at_once_and_all_others_in_the_next_frame()
    {
        var world = game.MakeWorld();
        using var played = new PlayedWorld(game);
        var countries = played.Get<IWorldCountriesManager>();
        var france = world.GetCountry("france_country")!;
        var said = new List<string>();
        countries.OnPlayerLostCountry += (loser, country) => said.Add($"{loser.Nickname} loses what still belongs to {countries.GetCountryOwner(country.Key)!.Nickname}");
        countries.OnUpdatedPlayerCountry += (player, _) => said.Add($"{player.Nickname} updated");
        countries.OnUpdatedCountry += _ => said.Add("updated");
        countries.OnPlayerColonizedCountry += (_, loser, owner) => said.Add($"from {loser.Nickname} to {owner.Nickname}");
        countries.OnCountryOwnerChanged += (_, _, _) => said.Add("owner changed");
        countries.OnPlayerColonizedMyCountry += (owner, _) => said.Add($"{owner.Nickname} took mine");

        countries.ColonizeCountry(world.Player!, france.Key);
        Assert.Equal(["France loses what still belongs to France"], said);
        played.Tick();
        Assert.Equal(["France updated", "updated", "Spain updated", "updated", "from France to Spain", "owner changed"], said[1..]);

        said.Clear();
        countries.FreeCountry(france.Key, liberatorPlayerKey: null);
        countries.ColonizeCountry(france.BaseOwnerPlayerKey!, france.Key);
        played.Tick();
        Assert.Equal(["from Spain to France", "owner changed", "France took mine"], said[^3..]);
        Assert.Equal(8, said.Count);
    }
}
