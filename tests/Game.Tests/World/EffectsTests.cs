using Foundation.Logging;
using Foundation.Numbers;
using Game.Configuration.Keys;
using Game.Exploration;
using Game.Influence;
using Game.Session;
using Game.World;
using Game.World.Buildings;
using Game.World.Countries;
using Game.World.Effects;
using Worlds;

namespace Game.Tests.World;

public sealed class EffectsTests : IDisposable
{
    private const string Me = "spain_country_main_player";
    private const string Rival = "france_country_ai_player";

    private readonly PaperGame _game = new();
    private readonly PlayedWorld _world;
    private readonly IWorldEffectsManager _effects;
    private readonly IWorldModificatorsManager _modifiers;

    public EffectsTests()
    {
        _game.MakeWorld();
        _world = new PlayedWorld(_game);
        _effects = _world.Get<IWorldEffectsManager>();
        _modifiers = _world.Get<IWorldModificatorsManager>();

        // The rival's leader is drawn by lot, and some of them bring money.
        foreach (var bonus in _modifiers.GetModificators(Rival, TagSets.Income).ToList())
            _modifiers.RemoveModificator(Rival, bonus);
    }

    public static TheoryData<EffectData> Kinds => new(
        new EffectData { Key = "opens" },
        new CountryEffectData { Key = "abroad", CountryKey = "cuba_country", UnlockRevolt = true },
        Income(new ModificatorsEffectData()),
        Income(new ModificatorsEffectData { MergeSameModificators = false }),
        Income(new TimedModificatorsEffectData { EndTime = DateTime.MaxValue }),
        Income(new TimedModificatorsWithIntervalEffectData { EndTime = DateTime.MaxValue, IntervalTimeMonths = 1 }));

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Theory]
    [MemberData(nameof(Kinds))]
    public void An_effect_that_ends_takes_back_all_that_it_gave_and_nothing_else(EffectData effect)
    {
        var modifiers = new List<ITagsFloatModificator>();
        _modifiers.OnAddedModificator += (_, modifier) => modifiers.Add(modifier);
        _modifiers.OnRemovedModificator += (_, modifier) => modifiers.Remove(modifier);
        var fromCuba = new EffectSendData(Me, "cuba_country", effect);
        var fromHaiti = new EffectSendData(Me, "haiti_country", effect.Copy());
        var usual = IncomeOf(Me);

        _effects.ActivateEffect(fromCuba);
        _effects.ActivateEffect(fromHaiti);
        var given = IncomeOf(Me);
        _world.Get<IGameDateService>().Tick(80);
        _effects.DeactivateEffect(fromCuba);

        Assert.True(_effects.ContainsEffect(Me, effect.Key));
        Assert.False(_effects.ContainsEffect(fromCuba));
        Assert.Equal(effect is ModificatorsEffectData ? usual + 20 : usual, given);
        Assert.Equal(effect is ModificatorsEffectData, modifiers.Count > 0);

        _effects.DeactivateEffect(fromHaiti);
        _effects.DeactivateEffect(fromHaiti);
        Assert.False(_effects.ContainsEffect(Me, effect.Key));
        Assert.Equal(usual, IncomeOf(Me));
        Assert.Empty(modifiers);
    }

    [Fact]
    public void What_ships_is_the_same_after_a_game()
    {
        var levels = _game.Program.Get<IBuildingsDataManager>().GetBuildingInfo(BuildingKeys.Bank)!.UpgradeLevels;
        var effects = levels.SelectMany(level => level.Effects ?? []).OfType<ModificatorsEffectData>().ToList();
        var before = effects.SelectMany(effect => effect.Modificators).Select(modifier => (modifier.Value, modifier.Tags.Count)).ToList();

        foreach (var effect in effects)
            for (var i = 0; i < 3; i++)
                _effects.ActivateEffect(new EffectSendData(Me, "spain_country", effect));

        Assert.NotEmpty(before);
        Assert.Equal(before, effects.SelectMany(effect => effect.Modificators).Select(modifier => (modifier.Value, modifier.Tags.Count)));
    }

    [Fact]
    public void A_timed_effect_ends_with_its_year_for_every_owner()
    {
        SetDate(new DateTime(2031, 3, 1));
        var effect = Income(new TimedModificatorsEffectData { EndTime = new DateTime(2032, 6, 1) });
        _effects.ActivateEffect(new EffectSendData(Rival, EffectKeys.StorylineSource, effect));
        _effects.ActivateEffect(new EffectSendData(Rival, EffectKeys.StorylineSource, effect));
        Assert.Equal(120, IncomeOf(Rival));

        PlayUntil(new DateTime(2032, 12, 30));
        Assert.Equal(120, IncomeOf(Rival));

        PlayUntil(new DateTime(2033, 1, 2));
        Assert.Equal(100, IncomeOf(Rival));
    }

    [Fact]
    public void An_effect_that_grows_does_so_from_any_day_on_until_it_ends()
    {
        SetDate(new DateTime(2031, 1, 15));
        var effect = Income(new TimedModificatorsWithIntervalEffectData { IntervalTimeMonths = 3, EndTime = new DateTime(2031, 9, 20) });
        _effects.ActivateEffect(new EffectSendData(Rival, EffectKeys.StorylineSource, effect));

        var incomes = new List<float>();
        foreach (var date in new[]
        {
            new DateTime(2031, 4, 28),
            new DateTime(2031, 5, 4),
            new DateTime(2031, 8, 4),
            new DateTime(2032, 8, 1),
        })
        {
            PlayUntil(date);
            incomes.Add(IncomeOf(Rival));
        }

        Assert.Equal([110, 120, 130, 130], incomes);
    }

    [Fact]
    public void An_action_of_the_story_happens_once_and_is_undone_in_its_last_year()
    {
        SetDate(new DateTime(2031, 3, 1));
        var said = new List<string>();
        var explorations = StandIn.For<IWorldExploringCountriesManager>();
        StandIn.Answer(explorations, nameof(explorations.ExploreAllCountries), _ => Say("explore"));
        StandIn.Answer(explorations, nameof(explorations.HideAllCountries), _ => Say("hide"));
        using var handler = new ActionEffectWorldEffectHandler();
        handler.Construct(_world.Get<IGameDateService>(), explorations, _world.Get<IWorldCountriesManager>());
        handler.Init();
        EffectData[] effects =
        [
            new ActionTimedEffectData
            {
                Key = "map",
                ActionKey = EffectKeys.ExploreAllCountries,
                HasDuration = true,
                EndTime = new DateTime(2033, 9, 1),
            },
            new ActionTimedEffectData
            {
                Key = "war",
                ActionKey = EffectKeys.ColonizeColoniesOnWin,
                HasDuration = true,
                EndTime = new DateTime(2033, 9, 1),
            },
        ];

        for (var year = 2032; year <= 2035; year++)
        {
            if (year <= 2033)
                Array.ForEach(effects, effect => handler.ActivateEffect(new EffectSendData(Me, EffectKeys.StorylineSource, effect)));

            PlayUntil(new DateTime(year, 1, 2));
            said.Add(year.ToString());
        }

        Assert.Equal(["explore", "2032", "hide", "2033", "2034", "2035"], said);

        Task Say(string what)
        {
            said.Add(what);
            return Task.CompletedTask;
        }
    }

    [Fact]
    public void An_action_that_does_not_exist_is_reported_and_stops_nothing()
    {
        var log = LoggingSystem.Listen();
        _effects.ActivateEffect(new EffectSendData(
            Me, EffectKeys.StorylineSource, new ActionTimedEffectData { Key = "typo", ActionKey = "explode" }));

        Assert.Contains("explode", Assert.Single(log.Entries).Text);
    }

    [Fact]
    public void Followers_bring_what_their_number_allows_and_no_more()
    {
        var benefits = _world.Get<IWorldBenefitsManager>();
        var changes = new List<string>();
        _effects.OnActivatedEffect += change => changes.Add("+" + change.Effect.Key);
        _effects.OnDeactivatedEffect += change => changes.Add("-" + change.Effect.Key);

        benefits.AddBenefitsToOwner(Me, Benefits("cuba_country_religion"));
        benefits.AddBenefitsToOwner(Me, Benefits("cuba_country_religion", "a", "b"));
        benefits.AddBenefitsToOwner(Me, Benefits("haiti_country_religion", "a"));
        benefits.AddBenefitsToOwner(Me, Benefits("cuba_country_religion", "c", "b"));
        benefits.AddBenefitsToOwner(Me, Benefits("cuba_country_religion"));

        Assert.Equal(["+a", "+b", "+a", "+c", "-a", "-b", "-c"], changes);
        Assert.True(_effects.ContainsEffect(Me, "a"));
    }

    private static SourceBenefitsContainerData Benefits(string source, params string[] keys) => new()
    {
        Source = source,
        Benefits = [.. keys.Select(key => new BenefitSphereOfInfluenceData { Key = key, Effects = [new EffectData { Key = key }] })],
    };

    private static T Income<T>(T effect) where T : ModificatorsEffectData
    {
        effect.Key = "income_effect";
        effect.Modificators = [new TagsFloatModificator(FloatModificatorOperation.Add, 10, 0, TagSets.Income)];
        return effect;
    }

    private float IncomeOf(string player) =>
        AdvancedFloatTool.CalculateWithModificators(100, _modifiers.GetModificators(player, TagSets.Income));

    private void SetDate(DateTime date) => _game.Program.Get<IWorldDataManager>().GetCurrentWorldData()!.GameTime = date;

    private void PlayUntil(DateTime date)
    {
        var calendar = _world.Get<IGameDateService>();
        while (calendar.GetCurrentDate() < date)
            calendar.Tick(1);
    }
}
