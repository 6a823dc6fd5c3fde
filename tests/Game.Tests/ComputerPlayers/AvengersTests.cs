using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Session;
using Game.World.Countries;
using Game.World.Records;
using Worlds;

namespace Game.Tests.ComputerPlayers;

/// <summary>The player takes Portugal from Morocco, which rules some countries more.</summary>
public sealed class AvengersTests : IDisposable
{
    private const string Portugal = "portugal_country";
    private const string Morocco = "morocco_country";

    private readonly PaperGame _game = new();
    private readonly PlayedWorld _world;
    private readonly PlayerData _me;

    public AvengersTests()
    {
        _me = _game.MakeWorld().Player!;
        _world = new PlayedWorld(_game);
        _world.Get<IWorldCountriesManager>().ExploreCountry(_me.Key, Morocco);
        _game.World.TotalTime = 1200;
    }

    private IAIAttackDelayProvider Attacks => _world.Get<IAIAttackDelayProvider>();

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void Whoever_rules_an_empire_comes_back_for_what_the_player_takes_from_him_with_more_than_others()
    {
        Give(Morocco, Portugal, "mali_country", "niger_country", "chad_country", "senegal_country", "gambia_country", "guinea_country");
        var before = _world.Services.Get<AttackRules>().GetLeastForDefence("gabon_country", Morocco);

        Take(Portugal);

        Assert.True(_world.Services.Get<AttackRules>().GetLeastForDefence("gabon_country", Morocco) > 1.2 * before);
        for (var second = 0; second < 300 && Attacks.IsNeedNewTarget(Morocco); second++)
            _world.Play(1);

        Assert.Equal((Portugal, AttackReason.Revenge), (Attacks.FindPlan(Morocco)?.TargetKey, Attacks.FindPlan(Morocco)?.Reason));
    }

    [Fact]
    public void Whoever_rules_little_gets_over_it()
    {
        Give(Morocco, Portugal);

        Take(Portugal);

        Assert.Null(_world.Services.Get<Avengers>().FindNext());
    }

    private void Give(string homeKey, params string[] countryKeys)
    {
        foreach (var countryKey in countryKeys)
            _world.Get<IWorldCountriesManager>().ColonizeCountry(_world.Get<IWorldCountriesManager>().GetCountryOwner(homeKey)!.Key, countryKey);
    }

    private void Take(string countryKey)
    {
        _world.Get<IWorldCountriesManager>().ColonizeCountry(_me.Key, countryKey);
        _world.Play(1);
    }
}
