using Foundation.Numbers;
using Game.Configuration.Keys;
using Game.Military.Armies;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;
using Worlds;

namespace Game.Tests.World;

public sealed class ArmyUpdatesTests : IDisposable
{
    private const string France = "france_country";
    private const string Italy = "italy_country";

    private readonly PaperGame _game = new();
    private readonly List<string> _updates = [];
    private readonly List<string> _modified = [];
    private readonly WorldData _world;
    private readonly PlayedWorld _played;
    private readonly IWorldArmyManager _armies;
    private readonly IWorldCountriesManager _countries;

    public ArmyUpdatesTests()
    {
        _world = _game.MakeWorld();
        Soldiers(France).Units[0].UpgradeLevel = 2;
        Soldiers(France).Upgrades.ForEach(track => track.CurrentUpgradeLevel = 1);

        _played = new PlayedWorld(_game);
        _armies = _played.Get<IWorldArmyManager>();
        _countries = _played.Get<IWorldCountriesManager>();
        var updates = _played.Get<IGameArmyUpdateHandler>();
        updates.OnGameCountryArmyUpdated += update => _updates.Add($"{update.PlayerCountryData.Key} {update.PlayerArmyData.Key}");
        updates.OnArmiesModified += country => _modified.Add(country.Key);
        updates.OnGameCountryWorldArmyUpdated += update => _updates.Add($"map: {update.PlayerCountryData.Key} {update.PlayerArmyData.Key}");
    }

    [Fact]
    public void Armies_are_as_strong_as_their_skills_from_the_start_also_those_of_computer_players()
    {
        var (skilled, usual) = (Seen(France), Seen(Italy));

        Assert.True(skilled.MaxCount > usual.MaxCount);
        Assert.True(skilled.Units[0].PowerPerUnit.Value > usual.Units[0].PowerPerUnit.Value);
        Assert.True(skilled.Units[1].PowerPerUnit.Value > usual.Units[1].PowerPerUnit.Value);
        Assert.Same(skilled, _armies.GetGameArmyData(France, ArmyKeys.Soldiers));
    }

    [Fact]
    public void What_is_seen_of_armies_is_what_is_saved_even_before_anybody_hears_of_it()
    {
        var (seen, saved) = (Seen(France), Soldiers(France));
        var asItWas = GameArmyData.Clone(seen);
        var (count, power, level) = (seen.Units[1].CurrentCount, seen.Units[1].PowerPerUnit.Value, seen.Upgrades[0].CurrentUpgradeLevel);

        saved.Units[1].TotalCount += 7;
        saved.Units[1].UpgradeLevel++;
        saved.Upgrades[0].CurrentUpgradeLevel++;
        Assert.Equal((count + 7, level + 1), (seen.Units[1].CurrentCount, seen.Upgrades[0].CurrentUpgradeLevel));
        Assert.True(seen.Units[1].PowerPerUnit.Value > power);

        var stronger = seen.GetCurrentTotalPower();
        _played.Get<IWorldModificatorsManager>().AddModificator(_countries.GetCountryOwner(France)!.Key, Skill(), isCanDublicate: false);
        Assert.True(seen.GetCurrentTotalPower() > stronger);

        Assert.Equal(
            (count, power, level),
            (asItWas.Units[1].CurrentCount, asItWas.Units[1].PowerPerUnit.Value, asItWas.Upgrades[0].CurrentUpgradeLevel));
        Assert.Empty(_updates);
    }

    [Fact]
    public void A_skill_is_news_of_all_armies_of_the_player_and_a_building_of_those_in_its_country()
    {
        var store = _played.Get<IWorldModificatorsManager>();
        _countries.ColonizeCountry(_world.Player!, Italy);
        store.AddModificator(France + "_ai_player", Skill(), isCanDublicate: false);
        Assert.Empty(_updates);

        // There is no event for each army of others, only one for their strength.
        Assert.Equal([France], _modified);

        store.AddModificator(_world.Player!.Key, Skill(), isCanDublicate: false);
        var submarine = $"{PaperGame.Home} {ArmyKeys.Submarine}";
        Assert.Contains(_updates, update => update.StartsWith(PaperGame.Home));
        Assert.Contains(_updates, update => update.StartsWith(Italy));
        Assert.Equal(_updates.IndexOf(submarine) - 1, _updates.IndexOf("map: " + submarine));

        _updates.Clear();
        store.AddModificator(_world.Player.Key, Skill(Italy), isCanDublicate: false);
        store.AddModificator(_world.Player.Key, Skill(France), isCanDublicate: false);
        Assert.Contains(_updates, update => update.StartsWith(Italy));
        Assert.All(_updates, update => Assert.Contains(Italy, update));
    }

    [Fact]
    public void New_soldiers_in_a_colony_know_what_those_at_home_have_learned()
    {
        Soldiers(PaperGame.Home).Units[0].UpgradeLevel = 3;
        _countries.ColonizeCountry(_world.Player!, France);
        _played.Tick();

        Assert.Equal(3, Soldiers(France).Units[0].UpgradeLevel);
        Assert.Equal(Seen(PaperGame.Home).Units[0].PowerPerUnit.Value, Seen(France).Units[0].PowerPerUnit.Value);
    }

    [Fact]
    public void What_soldiers_learn_in_one_country_is_news_of_all_that_its_ruler_holds()
    {
        var ruler = _countries.GetCountryOwner(France)!;
        _countries.ColonizeCountry(ruler, Italy);
        _played.Tick();
        _updates.Clear();
        _armies.UpgradePlayerCountryArmyUnit(ruler.Key, France, ArmyKeys.Soldiers, Soldiers(France).Units[1].Key);
        Assert.Equal([$"{France} {ArmyKeys.Soldiers}", $"{Italy} {ArmyKeys.Soldiers}"], _updates.Order());
    }

    public void Dispose()
    {
        _played.Dispose();
        _game.Dispose();
    }

    private static TagsFloatModificator Skill(params string[] keys) =>
        new(FloatModificatorOperation.Multiply, 0.1f, 0, TagSets.ArmyAttack.Concat(keys));

    private PlayerArmyData Soldiers(string country) => _world.GetCountry(country)!.Armies.GetCountryArmy(ArmyKeys.Soldiers)!;

    private GameArmyData Seen(string country) => _countries.GetCountryGameData(country)!.Armies.GetArmy(ArmyKeys.Soldiers)!;
}
