using Foundation.Numbers;
using Game.Configuration.Keys;
using Game.Military.Armies;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Players;
using Game.World.Records;
using Worlds;

namespace Game.Tests.World;

public sealed class ArmyUpdatesTests : IClassFixture<PaperGame>, IDisposable
{
    private const string France = "france_country";

    private readonly Dictionary<(string Country, string Army), GameArmyData> _gameArmies = [];
    private readonly IWorldArmyManager _armies = StandIn.For<IWorldArmyManager>();
    private readonly List<string> _updates = [];
    private readonly WorldData _world;
    private readonly PlayedWorld _played;
    private readonly IWorldCountriesManager _countries;

    public ArmyUpdatesTests(PaperGame game)
    {
        _world = game.MakeWorld();
        StandIn.Answer(_armies, nameof(_armies.GetArmyMaxCount), _ => 700);
        StandIn.Answer(_armies, nameof(_armies.GetArmyUnitPowerPerUnit), asked => new TaggedAdvencedFloat(10 + ((PlayerArmyUnitData)asked[2]!).UpgradeLevel, addModificatorOnceOnly: true));
        StandIn.Answer(_armies, nameof(_armies.GetGameArmyData), asked => asked switch
        {
            [PlayerCountryData country, PlayerArmyData army] => FindArmy(country.Key, army.Key),
            [string country, string army] => FindArmy(country, army),
            _ => null,
        });

        _played = new PlayedWorld(game, _armies);
        _countries = _played.Get<IWorldCountriesManager>();
        var updates = _played.Get<IGameArmyUpdateHandler>();
        updates.OnGameCountryArmyUpdated += update => _updates.Add($"{update.PlayerCountryData.Key} {update.PlayerArmyData.Key}");
        updates.OnGameCountryWorldArmyUpdated += update => _updates.Add($"map: {update.PlayerCountryData.Key} {update.PlayerArmyData.Key}");
    }

    [Fact]
    public void Armies_are_as_strong_as_their_skills_from_the_start_also_those_of_computer_players()
    {
        var army = _gameArmies[(France, ArmyKeys.Soldiers)];
        var units = _world.GetCountry(France)!.Armies.GetCountryArmy(ArmyKeys.Soldiers)!.Units;

        Assert.Equal(700, army.MaxCount);
        Assert.Equal(units.Sum(unit => unit.TotalCount * (10f + unit.UpgradeLevel)), army.GetCurrentTotalPower());
        Assert.Same(army, _countries.GetCountryGameData(France)!.Armies.GetArmy(ArmyKeys.Soldiers));
    }

    [Fact]
    public void A_skill_refreshes_all_armies_of_the_player_and_a_building_those_of_its_country()
    {
        var store = _played.Get<IWorldModificatorsManager>();
        _countries.ColonizeCountry(_world.Player!, "italy_country");
        store.AddModificator(France + "_ai_player", Skill(), isCanDublicate: false);
        Assert.Empty(_updates);

        store.AddModificator(_world.Player!.Key, Skill(), isCanDublicate: false);
        var submarine = $"{PaperGame.Home} {ArmyKeys.Submarine}";
        Assert.Contains(_updates, update => update.StartsWith(PaperGame.Home));
        Assert.Contains(_updates, update => update.StartsWith("italy_country"));
        Assert.Equal(_updates.IndexOf(submarine) - 1, _updates.IndexOf("map: " + submarine));

        _updates.Clear();
        store.AddModificator(_world.Player.Key, Skill("italy_country"), isCanDublicate: false);
        store.AddModificator(_world.Player.Key, Skill(France), isCanDublicate: false);
        Assert.Contains(_updates, update => update.StartsWith("italy_country"));
        Assert.All(_updates, update => Assert.Contains("italy_country", update));

        static TagsFloatModificator Skill(params string[] keys) => new(FloatModificatorOperation.Multiply, 0.1f, 0, TagSets.ArmyAttack.Concat(keys));
    }

    [Fact]
    public void New_soldiers_in_a_colony_know_what_those_at_home_have_learned()
    {
        var france = _world.GetCountry(France)!;
        var unit = _world.GetCountry(PaperGame.Home)!.Armies.GetCountryArmy(ArmyKeys.Soldiers)!.Units[0];
        unit.UpgradeLevel = 2;
        _countries.ColonizeCountry(_world.Player!, France);

        StandIn.Raise(_armies, nameof(_armies.OnGeneratedNewCountryArmies), france, france.Armies);

        Assert.Equal(2, france.Armies.GetCountryArmy(ArmyKeys.Soldiers)!.GetCountryArmyUnit(unit.Key)!.UpgradeLevel);
        Assert.Equal(12, _gameArmies[(France, ArmyKeys.Soldiers)].GetUnit(unit.Key)!.PowerPerUnit.Value);
    }

    public void Dispose() => _played.Dispose();

    private GameArmyData? FindArmy(string countryKey, string armyKey)
    {
        if (_gameArmies.TryGetValue((countryKey, armyKey), out var known))
            return known;

        if (_world.GetCountry(countryKey)?.Armies.GetCountryArmy(armyKey) is not { } army)
            return null;

        GameArmyData made = army is PlayerWorldMapArmyData ? new GameWorldMapArmyData { Key = armyKey } : new GameAbstractArmyData { Key = armyKey };
        army.Units.ForEach(unit => made.AddUnit(new GameArmyUnitData { Key = unit.Key, OwnerArmy = made }));
        return _gameArmies[(countryKey, armyKey)] = made;
    }
}
