using Foundation.Numbers;
using Game.Configuration.Keys;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Economy.Productions;
using Game.Economy.Resources;
using Game.Economy.Trading;
using Game.Exploration;
using Game.Military.Armies;
using Game.Military.Medicine;
using Game.Progress.SkillTree;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Progress;

public sealed class SkillTreeTests : IDisposable
{
    private const string Tools = "better_tools_element";
    private const string Cellars = "deeper_cellars_element";

    private readonly PaperGame _game = new();
    private PlayedWorld _world;

    public SkillTreeTests()
    {
        _game.MakeWorld();
        _world = new PlayedWorld(_game);
    }

    private PlayerData Me => _game.World.Player!;

    private string Home => Me.BaseCountryKey;

    private ISkillTreeService Skills => Get<ISkillTreeService>();

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void A_skill_opens_with_the_one_before_it_and_is_paid_whole_or_not_had()
    {
        var price = Skills.GetSkill(Cellars)!.GetRequiredResourcesToUpgrade(1).ToList();
        FillStores();
        Assert.False(Skills.CanBuySkill(Home, Skills.GetSkill(Cellars)!));
        Learn(Tools, 1);
        Stock(price[1].ResourceKey).Count = price[1].Amount - 1;
        var before = Stock(price[0].ResourceKey).Count;
        var heard = new List<int>();
        Skills.OnSkillPurchased += purchase => heard.Add(purchase.NewLevel);

        Skills.BuySkill(Home, Cellars);
        Assert.Equal((0, before), (LevelOf(Cellars), Stock(price[0].ResourceKey).Count));

        Stock(price[1].ResourceKey).Count++;
        Skills.BuySkill(Home, Cellars);
        Assert.Equal(
            (1, before - price[0].Amount, 0), (LevelOf(Cellars), Stock(price[0].ResourceKey).Count, Stock(price[1].ResourceKey).Count));
        Assert.Equal([1], heard);
    }

    [Fact]
    public void Skills_are_bought_only_at_home_and_never_past_the_last_level()
    {
        FillStores();
        Skills.BuySkill("france_country", Tools);
        Assert.Equal(0, Skills.GetCountryCurrentSkillLevel("france_country", Tools));

        Learn(Tools, 1);
        Learn(Cellars, 5);
        Learn(Tools, Skills.GetSkill(Tools)!.LevelsCount);
        Assert.Equal(Skills.GetSkill(Tools)!.LevelsCount, LevelOf(Tools));
    }

    /// <summary>Each skill changes the number that its text names, by the amount that the text promised.</summary>
    [Fact]
    public void Every_skill_keeps_its_word()
    {
        BuildFactories();
        Explore("france_country");
        var gains = Get<SkillTreeGains>();
        foreach (var skill in _game.Program.Get<ISkillTreeDataManager>().GetAllSkills())
        {
            var promised = gains.GetGain(skill, 1);
            var before = FigureOf(skill.Key);
            Learn(skill.Key, 1);
            _world.Tick();

            Assert.Equal(1, LevelOf(skill.Key));
            Assert.True(promised != 0, skill.Key);
            Assert.True(
                Math.Abs(FigureOf(skill.Key) - before - promised) <= 0.02 * Math.Abs(promised) + 0.01,
                $"{skill.Key}: promised {promised}, came {FigureOf(skill.Key) - before}");
        }
    }

    [Fact]
    public void What_was_learned_works_as_much_after_loading_as_before_and_no_skill_grows_for_other_games()
    {
        var value = Skills.GetSkill(Cellars)!.ModificatorLevels[0].Value;
        Learn(Tools, 1);
        var usual = Get<IWorldStrategicResourcesManager>().GetResourcesStorageCapacity(ResourceKeys.Steel);
        Learn(Cellars, 3);
        _game.World.GetCountry(Home)!.SkillTree.AddSkill(new SkillTreeElementSaveData { Key = "forgotten_element", UpgradeLevel = 2 });

        _world = _world.LoadAgain();

        Assert.Equal(3, LevelOf(Cellars));
        Assert.Equal(usual + 3 * value, Get<IWorldStrategicResourcesManager>().GetResourcesStorageCapacity(ResourceKeys.Steel));
        Assert.Equal(value, Skills.GetSkill(Cellars)!.ModificatorLevels[0].Value);
    }

    [Fact]
    public void In_free_mode_everything_is_learned_for_nothing_and_past_its_last_level_until_the_world_is_left()
    {
        var cellars = Skills.GetSkill(Cellars)!;
        Assert.False(Skills.CanBuySkill(Home, cellars));
        var stock = Stock(ResourceKeys.Steel).Count;

        Skills.SetFreeSkillsState(true);
        for (var level = 0; level <= cellars.LevelsCount; level++)
            Skills.BuySkill(Home, Cellars);

        Assert.Equal((cellars.LevelsCount + 1, stock), (LevelOf(Cellars), Stock(ResourceKeys.Steel).Count));
        _world = _world.LoadAgain();
        Assert.False(Skills.CanBuySkill(Home, cellars));
    }

    private double FigureOf(string skill) => skill switch
    {
        "better_tools_element" or "robot_arms_element" or "tax_office_element" => Get<IGameplayEconomyManager>().GetPlayerIncome(Me),
        "deeper_cellars_element" => Get<IWorldStrategicResourcesManager>().GetResourcesStorageCapacity(ResourceKeys.Steel),
        "lighthouse_element" =>
            Get<IWorldTradingsMissionsManager>().GetAllMissions().Average(mission => mission.IncomeReward + mission.AdditionalReward),
        "steel_hulls_element" => Get<IWorldTradingModificatorManager>().GetShipsCapacityWithModificators(Me.Key, 0),
        "trade_winds_element" => Get<IWorldTradingModificatorManager>().GetMissionDurationWithModificators(Me.Key, 60),
        "merchant_navy_element" => Get<IWorldTradingsMissionsManager>().GetAllCountFleets(),
        "obstacle_course_element" => Armies.Sum(army => army.GetCurrentAvailablePower()),
        "new_camps_element" => Armies.First().GetMaxCountUnits(),
        "flying_doctors_element" =>
            Get<IWorldMedicineManager>().GetCountryArmyUnitMedicineSurviveChance(Me.Key, Home, ArmyKeys.Soldiers).Value,
        "far_sight_element" =>
            100 * Get<IWorldArmiesModificatorsProvider>().GetCountryArmyUniRadiusAttackValueWithModificators(
                Me.Key, Home, ArmyKeys.AirDefence, 10).Value,
        "exchange_students_element" => Get<IDiplomacyModifiersService>().GetRelationPointsWithModificators(Me.Key, 100, "france_country"),
        "good_boots_element" => 60 / Get<IWorldExploringCountriesManager>().GetCurrentResearchersExploringSpeed(),

        // Faiths and revolts ask the store in the same way.
        "choirs_element" => Asked(TagSets.ReligionSpeed, 100),
        "underground_press_element" => 100 * Asked(TagSets.RevoltChance, 0.75f),
        _ => throw new ArgumentException($"Say here what {skill} changes."),
    };

    private IEnumerable<IGameArmyData> Armies =>
        _game.World.GetCountry(Home)!.Armies.Armies
            .OfType<PlayerAbstractArmyData>()
            .Select(army => Get<IWorldArmyManager>().GetGameArmyData(Home, army.Key)!);

    private float Asked(IReadOnlyList<string> tags, float value) =>
        AdvancedFloatTool.CalculateWithModificators(value, Get<IWorldModificatorsManager>().GetModificators(Me.Key, tags));

    private T Get<T>() where T : class => _world.Get<T>();

    private int LevelOf(string skill) => Skills.GetCountryCurrentSkillLevel(Home, skill);

    private PlayerGameStrategicResourceData Stock(string resource) => _game.World.GetCountry(Home)!.GetStrategicResource(resource)!;

    private void FillStores() => Get<IWorldStrategicResourcesManager>().AddAllStrategicResourcesToCountry(Home, 1000);

    private void Learn(string skill, int levels)
    {
        for (var level = 0; level < levels; level++)
        {
            FillStores();
            Skills.BuySkill(Home, skill);
        }
    }

    private void BuildFactories()
    {
        var productions = Get<IWorldProductionsManager>();
        foreach (var factory in productions.GetCountryProductionsGameData(_game.World.GetCountry(Home)!)!.Buildings)
            _game.Wait(() => productions.BuildProductionBuildingInCountry(Home, factory.Key));
    }

    private void Explore(string country)
    {
        Get<IWorldCountriesManager>().ExploreCountry(Me.Key, country);
        _world.Play(2);
    }
}
