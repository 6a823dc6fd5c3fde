using Game.Economy.Money;
using Game.Events.Quests;
using Game.World.Countries;
using Worlds;

namespace Game.Tests.Events;

public sealed class QuestsTests : IDisposable
{
    private const string Quest = "edge_of_the_atlantic_quest";

    private readonly PaperGame _game = new();
    private readonly List<string> _news = [];
    private PlayedWorld _world;

    public QuestsTests()
    {
        _game.MakeWorld();
        _world = new PlayedWorld(_game);
    }

    private IWorldQuestData Atlantic => _world.Get<IWorldQuestsManager>().GetAllQuests().Find(quest => quest.Key == Quest)!;

    private double Income => _world.Get<IGameplayEconomyManager>().GetPlayerIncome(_game.World.Player);

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void A_quest_pays_as_long_as_all_of_its_countries_are_held()
    {
        var quests = _world.Get<IWorldQuestsManager>();
        quests.OnCompletedQuest += quest => _news.Add("done " + quest.Key);
        quests.OnRestoredQuest += quest => _news.Add("lost " + quest.Key);
        Assert.Equal([false, true, false], Atlantic.Tasks.Select(task => task.IsCompleted));

        Take("portugal_country");
        Assert.False(Atlantic.IsCompleted);
        var before = Income;

        Take("ireland_country");
        var rewarded = Income;
        Assert.True(Atlantic.IsCompleted);

        Assert.True(
            rewarded > before + _world.Get<IWorldCountriesManager>().GetCountryIncome("ireland_country").TotalIncome,
            $"{before} $ have become {rewarded} $.");

        Take("ireland_country", "france_country_ai_player");
        Assert.False(Atlantic.IsCompleted);
        Assert.Equal(before, Income, 3);

        Take("ireland_country");
        Assert.Equal(rewarded, Income, 3);
        Assert.Equal(["done " + Quest, "lost " + Quest, "done " + Quest], _news);
    }

    [Fact]
    public void A_loaded_world_knows_its_quests_and_pays_for_them_once()
    {
        Take("portugal_country");
        Take("ireland_country");
        Take("morocco_country");
        var income = Income;

        for (var i = 0; i < 2; i++)
        {
            _world = _world.LoadAgain();

            Assert.True(Atlantic.IsCompleted);
            Assert.Equal(
                [true, false],
                _world.Get<IWorldQuestsManager>()
                    .GetAllQuests()
                    .Find(quest => quest.Key == "mint_tea_quest")!.Tasks.Select(task => task.IsCompleted));
            Assert.Equal(income, Income, 3);
        }
    }

    [Fact]
    public void What_others_take_from_each_other_changes_no_quest()
    {
        _world.Get<IWorldQuestsManager>().OnUpdatedQuest += quest => _news.Add(quest.Key);

        Take("portugal_country", "france_country_ai_player");

        Assert.Empty(_news);
    }

    /// <summary>The first missions are what a new player aims at: two weak countries, and nowhere are they out of reach.</summary>
    [Fact]
    public void Wherever_the_player_begins_there_are_weak_pairs_near_him()
    {
        var map = _game.Program.Get<Lazy<Geography.WorldMap>>().Value;
        var countries = _world.Get<IWorldCountriesManager>();
        var pairs = _world.Get<IWorldQuestsManager>().GetAllQuests()
            .Select(quest => quest.Tasks.Select(task => ((IColonizeCountryQuestTaskData)task.Task).TargetCountryKey).ToList())
            .Where(keys => keys.Count == 2
                && keys.TrueForAll(key => countries.GetCountryGameData(key)!.GetCurrentCountryBaseArmiesPower() < 5000))
            .ToList();

        Assert.All(map.Countries, home =>
        {
            const int Near = 85;
            var reachable = pairs.Count(keys => keys.TrueForAll(key => System.Numerics.Vector2.Distance(
                home.Center, map.FindByKey(key)!.Center) < Near));
            Assert.True(reachable >= 2, $"{home} has {reachable} weak pairs near it.");
        });
    }

    private void Take(string country, string? player = null)
    {
        _world.Get<IWorldCountriesManager>().ColonizeCountry(player ?? _game.World.Player!.Key, country);
        _world.Tick();
    }
}
