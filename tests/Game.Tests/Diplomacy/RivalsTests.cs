using Game.Diplomacy;
using Game.World.Countries;
using Worlds;

namespace Game.Tests.Diplomacy;

public sealed class RivalsTests : IDisposable
{
    private readonly PaperGame _game = new();
    private readonly List<(string Home, RivalMood Mood, int Countries)> _letters = [];
    private PlayedWorld _world;

    public RivalsTests()
    {
        _game.MakeWorld();
        _world = new PlayedWorld(_game);
        Listen();
    }

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void A_rival_writes_when_he_rises_when_he_has_doubled_and_when_he_falls_and_a_load_lets_him_repeat_nothing()
    {
        string[] colonies = ["peru", "chile", "brazil", "ecuador", "bolivia", "cuba", "haiti", "panama", "mexico", "belize", "jamaica"];
        Take("japan", colonies[..4]);
        Assert.Empty(_letters);
        Take("japan", colonies[4..5]);
        Assert.Equal([("japan_country", RivalMood.Rises, 6)], _letters);

        _world = _world.LoadAgain();
        Listen();
        Take("japan", colonies[5..10]);
        Assert.Single(_letters);
        Take("japan", colonies[10..]);
        Assert.Equal(("japan_country", RivalMood.Grows, 12), _letters[^1]);

        // Others have to wait a while, but a farewell doesn't.
        Take("kenya", "uganda", "mali", "niger", "chad", "togo");
        Assert.Equal(2, _letters.Count);
        Take("france", "japan");
        Assert.Equal(("japan_country", RivalMood.Falls, 0), _letters[^1]);

        _game.World.TotalTime += 1000;
        Take("france", "italy");
        Assert.Equal(("kenya_country", RivalMood.Rises, 6), _letters[^1]);
    }

    [Fact]
    public void The_player_is_no_rival_of_his_own()
    {
        var me = _game.World.Player!;
        Take("spain", "peru", "chile", "brazil", "ecuador", "bolivia", "cuba");
        Assert.Empty(_letters);
        Assert.False(_world.Get<IRivals>().IsRival(me));
    }

    [Fact]
    public void Gifts_count_less_to_a_rival_with_each_country_that_he_holds_and_a_theft_as_much_as_ever()
    {
        var (me, bonuses) = (_game.World.Player!, _world.Get<IDiplomacyModifiersService>());
        Take("france", "peru", "chile", "brazil", "ecuador");
        Assert.Equal(60, Points(60));
        Take("france", "bolivia");
        Assert.Equal(30, Points(60));
        Take("france", "cuba", "haiti", "panama");
        Assert.Equal((20, -30), (Points(60), Points(-30)));
        Assert.Equal(30, bonuses.GetRelationPointsWithModificators(me.Key, 30, "portugal_country"));

        float Points(float points) => bonuses.GetRelationPointsWithModificators(me.Key, points, "france_country");
    }

    [Fact]
    public void Whoever_rules_an_empire_minds_that_of_the_player_as_much_as_all_others_do()
    {
        var me = _game.World.Player!;
        var others = _game.World.AllCountries!.Select(country => country.Key[..^"_country".Length]).Except(["japan", "portugal", "france", "italy", "spain"]).ToList();
        Take("japan", [.. others[..6]]);
        var (empire, small) = (Points("japan"), Points("portugal"));
        Take("spain", [.. others[6..54]]);

        Assert.InRange(Points("portugal"), 0, 0.3f * small);
        Assert.InRange(Points("japan"), 0, 0.6f * empire);

        float Points(string people) => _world.Get<IDiplomacyModifiersService>().GetRelationPointsWithModificators(me.Key, 60, people + "_country");
    }

    [Fact]
    public void A_rival_who_becomes_a_neighbour_likes_the_player_less_but_not_with_each_step()
    {
        var (me, relations) = (_game.World.Player!, _world.Get<IDiplomaticRelationsService>());
        var home = _game.World.GetCountry("japan_country")!.BaseOwnerPlayerKey!;
        Take("japan", "peru", "chile", "brazil", "ecuador", "bolivia");
        _game.World.TotalTime += 1000;
        Take("japan", "cuba");
        Assert.Equal(0, relations.GetRelationValueFromTo(home, me.Key));
        Take("japan", "portugal");
        Take("japan", "andorra");
        Assert.Equal(("japan_country", RivalMood.Presses, 8), _letters[^1]);
        Assert.Equal(-10, relations.GetRelationValueFromTo(home, me.Key));
    }

    private void Listen() => _world.Get<IRivals>().OnLetter += letter => _letters.Add((letter.Rival.BaseCountryKey, letter.Mood, letter.Countries));

    private void Take(string conqueror, params string[] countries)
    {
        foreach (var country in countries)
            _world.Get<IWorldCountriesManager>().ColonizeCountry(_game.World.GetCountry(conqueror + "_country")!.BaseOwnerPlayerKey!, country + "_country");

        _world.Tick();
    }
}
