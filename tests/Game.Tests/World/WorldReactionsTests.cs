using Game.Influence;
using Game.World.Countries;
using Worlds;

namespace Game.Tests.World;

public sealed class WorldReactionsTests : IDisposable
{
    private const string Spain = PaperGame.Home;
    private const string France = "france_country";
    private const string Portugal = "portugal_country";
    private const string Italy = "italy_country";

    private readonly PaperGame _game = new();
    private readonly IWorldRevoltManager _revolts = StandIn.For<IWorldRevoltManager>();
    private readonly PlayedWorld _world;

    public WorldReactionsTests()
    {
        _game.MakeWorld();
        _world = new PlayedWorld(_game, _revolts);
    }

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void With_a_capital_falls_the_whole_realm()
    {
        var countries = _world.Get<IWorldCountriesManager>();
        var france = countries.GetCountryOwner(France)!;
        countries.ColonizeCountry(france.Key, Portugal);
        countries.ColonizeCountry(france.Key, Italy);
        var me = _game.World.Player!.Key;

        StandIn.Raise(
            _revolts, nameof(_revolts.OnRevoltedInCountry), new CountryRevoltResultData(France, me, "religion", IsSuccessfully: false));
        Assert.Equal(France, OwnerOf(France));

        StandIn.Raise(
            _revolts, nameof(_revolts.OnRevoltedInCountry), new CountryRevoltResultData(France, me, "religion", IsSuccessfully: true));
        Assert.Equal((Spain, Portugal, Italy), (OwnerOf(France), OwnerOf(Portugal), OwnerOf(Italy)));
    }

    /// <summary>The home of a country's owner.</summary>
    private string? OwnerOf(string country) => _world.Get<IWorldCountriesManager>().GetCountryOwner(country)?.BaseCountryKey;
}
