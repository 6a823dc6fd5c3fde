using Game.Influence;
using Game.Military.War;
using Game.World.Countries;
using Worlds;

namespace Game.Tests.World;

public sealed class WorldReactionsTests : IClassFixture<PaperGame>, IDisposable
{
    private const string Spain = PaperGame.Home;
    private const string France = "france_country";
    private const string Portugal = "portugal_country";
    private const string Italy = "italy_country";

    private readonly PaperGame _game;
    private readonly IWorldWarManager _wars = StandIn.For<IWorldWarManager>();
    private readonly IWorldRevoltManager _revolts = StandIn.For<IWorldRevoltManager>();
    private readonly PlayedWorld _world;

    public WorldReactionsTests(PaperGame game)
    {
        _game = game;
        game.MakeWorld();
        _world = new PlayedWorld(game, _wars, _revolts);
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void A_won_attack_takes_the_country_and_a_lost_one_nothing()
    {
        Fight(nameof(_wars.OnCompletedCountryBattle), France, Portugal, isWon: false);
        Assert.Equal(Portugal, OwnerOf(Portugal));

        Fight(nameof(_wars.OnCompletedCountryBattle), France, Portugal, isWon: true);
        Assert.Equal(France, OwnerOf(Portugal));

        Fight(nameof(_wars.OnCompletedLiberationBattle), Spain, Portugal, isWon: false);
        Assert.Equal(France, OwnerOf(Portugal));

        Fight(nameof(_wars.OnCompletedLiberationBattle), Spain, Portugal, isWon: true);
        Assert.Equal(Portugal, OwnerOf(Portugal));
    }

    [Fact]
    public void With_a_capital_falls_the_whole_realm()
    {
        var countries = _world.Get<IWorldCountriesManager>();
        var france = countries.GetCountryOwner(France)!;
        countries.ColonizeCountry(france.Key, Portugal);
        countries.ColonizeCountry(france.Key, Italy);
        var me = _game.World.Player!.Key;

        StandIn.Raise(_revolts, nameof(_revolts.OnRevoltedInCountry), new CountryRevoltResultData(France, me, "religion", IsSuccessfully: false));
        Assert.Equal(France, OwnerOf(France));

        StandIn.Raise(_revolts, nameof(_revolts.OnRevoltedInCountry), new CountryRevoltResultData(France, me, "religion", IsSuccessfully: true));
        Assert.Equal((Spain, Portugal, Italy), (OwnerOf(France), OwnerOf(Portugal), OwnerOf(Italy)));
    }

    private void Fight(string kind, string attacker, string defender, bool isWon)
    {
        var countries = _world.Get<IWorldCountriesManager>();
        StandIn.Raise(_wars, kind, new CountriesBattleResultData(
            new CountryBattleResultData(countries.GetCountryGameData(attacker)!) { IsWin = isWon },
            new CountryBattleResultData(countries.GetCountryGameData(defender)!) { IsWin = !isWon }));
    }

    /// <summary>The home of who owns a country now.</summary>
    private string? OwnerOf(string country) => _world.Get<IWorldCountriesManager>().GetCountryOwner(country)?.BaseCountryKey;
}
