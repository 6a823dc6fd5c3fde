using Foundation.Numbers;
using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Economy.Prices;
using Game.Economy.Resources;
using Game.Events.Story;
using Game.Session;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Events;

public sealed class StoryTests : IDisposable
{
    private readonly PaperGame _game = new();
    private PlayedWorld _world;

    public StoryTests()
    {
        _game.MakeWorld();
        _world = new PlayedWorld(_game);
    }

    private PlayerData Me => _game.World.Player!;
    private IReadOnlyList<StorylineChapterData> Chapters => _game.Program.Get<IStorylineRemoteDataManager>().GetAllChapters();
    private IStorylineService Story => _world.Get<IStorylineService>();
    private IWorldCountriesManager Countries => _world.Get<IWorldCountriesManager>();
    private ITimedEventsService Events => _world.Get<ITimedEventsService>();

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void Each_chapter_brings_its_benefit_once_also_over_years_and_loads_and_takes_it_back()
    {
        Assert.Equal((Chapters[0], 1), (Story.GetCurrentChapter(), GrantsOf(Chapters[0])));

        var (before, chapter) = Chapters.Zip(Chapters.Skip(1)).First(pair => pair.Second.EndTime.Year - pair.Second.StartTime.Year > 1);
        GoTo(before.StartTime);
        var changes = new List<(string?, string)>();
        Story.OnChapterChanged += (before, now) => changes.Add((before, now));
        GoTo(chapter.StartTime.AddYears(1));
        Assert.Equal([(before.Key, chapter.Key)], changes);
        Assert.Equal((0, 1), (GrantsOf(before), GrantsOf(chapter)));

        _world = _world.LoadAgain();
        Assert.Equal((chapter.Key, 1), (Story.GetCurrentChapterKey(), GrantsOf(chapter)));

        GoTo(chapter.EndTime);
        Assert.Equal(0, GrantsOf(chapter));
    }

    [Theory]
    [InlineData("quiet_winter_chapter", PriceRule.Units, 1.33)]
    [InlineData("great_builders_chapter", PriceRule.Factory, 0.67)]
    [InlineData("great_builders_chapter", PriceRule.FactoryLevel, 0.67)]
    [InlineData("restless_years_chapter", PriceRule.Units, 0.67)]
    [InlineData("restless_years_chapter", PriceRule.FactoryLevel, 1)]
    [InlineData("great_sale_chapter", PriceRule.Units, 0.8)]
    [InlineData("great_sale_chapter", PriceRule.FactoryLevel, 0.8)]
    public void Some_chapters_change_what_one_kind_of_thing_costs(string key, PriceRule rule, double factor)
    {
        var before = PriceNow();
        GoTo(Chapters.First(chapter => chapter.Key == key).StartTime);
        Assert.Equal(factor, PriceNow() / before, 0.02);

        double PriceNow() => _world.Get<IPriceCalculatorService>().GetPriceOf(PaperGame.Home, 1000, rule);
    }

    [Fact]
    public void From_the_year_of_whole_empires_on_a_home_brings_its_colonies_also_after_loading()
    {
        var empires = Chapters.First(chapter => chapter.Benefit!.Effects.OfType<ActionTimedEffectData>().Any());
        Countries.ColonizeCountry("france_country_ai_player", "portugal_country");
        Assert.Empty(Countries.GetColoniesTakenWith("france_country"));

        GoTo(empires.StartTime);
        Assert.Equal(["portugal_country"], Countries.GetColoniesTakenWith("france_country"));

        GoTo(empires.StartTime.AddYears(1));
        _world = _world.LoadAgain();
        var (before, promised) = (Income(), _world.Get<Earnings>().OfVictory("france_country"));
        Countries.ColonizeCountry(Me, "france_country");
        _world.Tick();
        Assert.Equal(Me, Countries.GetCountryOwner("portugal_country"));
        Assert.True(Me.IsCountryExplored("portugal_country"));
        Assert.Equal(promised, Income() - before, 0.02 * promised);

        double Income() => _world.Get<IGameplayEconomyManager>().GetPlayerIncome(Me);
    }

    [Fact]
    public void An_event_waits_until_it_is_begun_costs_once_and_gives_back_what_it_took()
    {
        var due = new List<TimedEvent>();
        Events.OnTimedEventDue += due.Add;
        var bad = _game.Program
            .Get<ITimedEventsDataService>()
            .GetAllEvents()
            .First(happening => happening.Income is { MoneyEffect: < 0, Resource: < 0 });
        GoTo(bad.TriggerDate);
        Assert.Equal(bad, due[^1]);
        Assert.Equal(due.Count, due.Distinct().Count());

        using var mainThread = _game.Loop.Enter();
        var stock = Countries.GetMyCountryData()!.GetStrategicResource(bad.Income.ResourceKey);
        var (money, goods) = (Me.Balance, stock?.Count ?? 0);
        Assert.True(Events.Begin(bad));
        Assert.False(Events.Begin(bad));
        Assert.Equal(money + bad.Income.Money, Me.Balance, 0.01);

        Events.Reward(bad);
        Events.Reward(bad);
        Assert.Equal((money, goods), (Me.Balance, stock?.Count ?? 0));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void An_event_that_ruins_the_player_waits_for_his_answer_and_the_next_one_for_his_creditors(bool getsItBack)
    {
        var isLost = false;
        _world.Get<IGameManager>().OnLostGame += () => isLost = true;
        var costly = _game.Program.Get<ITimedEventsDataService>().GetAllEvents().FindAll(happening => happening.Income.Money < 0);
        using (_game.Loop.Enter())
        {
            Me.Balance = -99_500;
            Assert.True(Events.Begin(costly[0]));
        }

        _world.Tick();
        Assert.False(isLost);

        using (_game.Loop.Enter())
        {
            if (getsItBack)
                Events.Reward(costly[0]);

            Events.End(costly[0]);
            Assert.Equal(getsItBack, Events.Begin(costly[1]));
            Events.End(costly[1]);
        }

        _world.Tick();
        Assert.True(isLost);
    }

    [Fact]
    public void Creditors_wait_for_an_answer_only_as_long_as_it_can_save_the_player()
    {
        var isLost = false;
        _world.Get<IGameManager>().OnLostGame += () => isLost = true;
        var costly = _game.Program.Get<ITimedEventsDataService>().GetAllEvents().Find(happening => happening.Income.Money < 0)!;
        using (_game.Loop.Enter())
        {
            Events.Begin(costly);
            Me.Balance = -99_900 + costly.Income.Money;
        }

        _world.Tick();
        Assert.False(isLost);

        Me.Balance -= 200;
        _world.Tick();
        Assert.True(isLost);
    }

    [Theory]
    [InlineData(50000, 20000)]
    [InlineData(-50000, -20000)]
    [InlineData(-300, -300)]
    public void No_day_gives_or_takes_more_than_twenty_thousand(float written, float money)
    {
        using var mainThread = _game.Loop.Enter();
        var happening = new TimedEvent { Key = "test_day", Income = new EventIncome { MoneyEffect = written } };
        var before = Me.Balance;
        Events.Begin(happening);
        Assert.Equal(before + Math.Min(money, 0), Me.Balance, 0.01);
        Events.Reward(happening);
        Assert.Equal(before + Math.Max(money, 0), Me.Balance, 0.01);
    }

    [Fact]
    public void A_good_day_pays_only_who_does_something_and_never_comes_again_after_a_load()
    {
        var good = _game.Program.Get<ITimedEventsDataService>().GetAllEvents()[0];
        using (_game.Loop.Enter())
        {
            var money = Me.Balance;
            Assert.True(Events.Begin(good));
            Assert.Equal(money, Me.Balance);
            Assert.Equal(good.Income.Resource, Events.GetResource(good));
            Events.Reward(good);
            Assert.Equal(money + good.Income.Money, Me.Balance, 0.01);

            // What finds no room isn't promised.
            _world.Get<IWorldStrategicResourcesManager>().AddAllStrategicResourcesToCountry(Me.BaseCountryKey, 1_000_000);
            Assert.Equal(0, Events.GetResource(good));
        }

        _world = _world.LoadAgain();
        var due = new List<TimedEvent>();
        Events.OnTimedEventDue += due.Add;
        GoTo(good.TriggerDate);
        Assert.Empty(due);
        Assert.False(Events.Begin(good));
    }

    [Fact]
    public void When_all_days_are_over_they_come_again_at_even_distances()
    {
        var data = _game.Program.Get<ITimedEventsDataService>();
        Me.Balance = 200_000;
        using (_game.Loop.Enter())
            Assert.All(data.GetAllEvents(), happening => Assert.True(Events.Begin(happening)));

        Assert.True(_game.World.IsTimedEventsCycling);
        Assert.Empty(_game.World.TrigeredTimedEvents);
        var due = new List<TimedEvent>();
        Events.OnTimedEventDue += due.Add;
        var today = _game.World.GameTime;
        GoTo(today.AddDays(data.GetDefaultCycleDays() - 1));
        Assert.Empty(due);
        GoTo(today.AddDays(2 * data.GetDefaultCycleDays()));
        Assert.Equal(data.GetAllEvents().Take(2).Select(happening => happening.Key), due.Select(happening => happening.Key));
    }

    /// <summary>Repeated events have days of their own.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_leaves_before_he_has_answered_is_asked_again_about_that_day_but_pays_once(bool isRepeated)
    {
        var data = _game.Program.Get<ITimedEventsDataService>();
        Me.Balance = 1_000_000;
        if (isRepeated)
            using (_game.Loop.Enter())
                data.GetAllEvents().ForEach(happening => Events.Begin(happening));

        var due = Listen();
        GoTo(isRepeated ? _game.World.GameTime.AddDays(6 * data.GetDefaultCycleDays()) : data.GetAllEvents()[5].TriggerDate);
        var bad = due[^1];
        Assert.True(bad.Income is { Money: < 0, Resource: < 0 });
        var goods = CountOf(bad);
        using (_game.Loop.Enter())
            Assert.True(Events.Begin(bad));

        // He looks in, and leaves again.
        _world = _world.LoadAgain().LoadAgain();
        due = Listen();
        GoTo(_game.World.GameTime.AddDays(1));
        var again = Assert.Single(due, happening => happening.Key == bad.Key);
        Assert.Equal(bad.TriggerDate, again.TriggerDate);
        using (_game.Loop.Enter())
        {
            var money = Me.Balance;
            Assert.True(Events.Begin(again));
            Assert.Equal(money, Me.Balance);
            Events.Reward(again);
            Events.Reward(again);
            Assert.Equal((money - bad.Income.Money, goods), (Me.Balance, CountOf(bad)));
        }

        _world = _world.LoadAgain();
        due = Listen();
        GoTo(_game.World.GameTime.AddDays(1));
        Assert.DoesNotContain(due, happening => happening.Key == bad.Key);

        List<TimedEvent> Listen()
        {
            var heard = new List<TimedEvent>();
            Events.OnTimedEventDue += heard.Add;
            return heard;
        }

        int CountOf(TimedEvent happening) => Countries.GetMyCountryData()!.GetStrategicResource(happening.Income.ResourceKey)?.Count ?? 0;
    }

    private int GrantsOf(StorylineChapterData chapter) =>
        GrantsTo(Me.Key, chapter.Benefit!.Effects.OfType<TimedModificatorsEffectData>().First().Modificators[0].Tags);

    private int GrantsTo(string playerKey, IEnumerable<string> tags) =>
        _world.Get<IWorldModificatorsManager>().GetModificators(playerKey, tags)
            .Count(given => given is TagsFloatModificator { Source: EffectKeys.StorylineSource });

    private void GoTo(DateTime day)
    {
        using var mainThread = _game.Loop.Enter();
        var date = _world.Get<IGameDateService>();
        while (date.GetCurrentDate() < day)
            date.Tick(2);
    }
}
