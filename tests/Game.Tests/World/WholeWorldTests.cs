using Foundation.Logging;
using Foundation.Numbers;
using Foundation.Randoms;
using Foundation.Storage;
using Game.Configuration;
using Game.Configuration.Keys;
using Game.Saving;
using Game.World;
using Game.World.Buildings;
using Game.World.Countries;
using Game.World.Effects;
using Game.World.Records;
using Worlds;

namespace Game.Tests.World;

public sealed class WholeWorldTests
{
    private const int Seeds = 6;
    private const int Years = 3;
    private const float Bonus = 0.1f;

    [Fact]
    public void Whatever_the_seed_a_world_obeys_its_laws_and_a_country_that_comes_back_leaves_nothing_behind()
    {
        using var game = PaperGame.Seeded(7);
        var random = new RandomSource(7);
        var modifiers = 0;
        for (var seed = 0; seed < Seeds; seed++)
        {
            var countriesData = game.Program.Get<ICountriesDataManager>().GetAllCountriesSettingsData();
            var world = game.MakeWorld(countriesData[random.Int(0, countriesData.Count)].Key);
            using var played = new PlayedWorld(game);
            WorldLaws.Check(played, world);

            var countries = played.Get<IWorldCountriesManager>();
            var book = new ModifierBook(played.Get<IWorldModificatorsManager>());
            var country = world.AllCountries![random.Int(0, world.AllCountries.Count)];
            var owner = countries.GetCountryOwner(country.Key)!;
            var taker = world.GetAllPlayers()[random.Int(0, world.AIPlayers!.Count + 1)];
            var before = StateOf(world);

            countries.ColonizeCountry(taker, country.Key);
            played.Tick();
            foreach (var building in country.GetAllCountryBuildings())
                played.Get<IWorldBuildingsManager>().UpgradeBuildingInCountry(country.Key, building.Key);

            modifiers += book.Entries.Count;
            WorldLaws.Check(played, world);
            countries.ColonizeCountry(owner, country.Key);
            played.Tick();

            WorldLaws.Check(played, world);
            Assert.Equal(before, StateOf(world));
            Assert.Empty(book.Entries);
        }

        Assert.True(modifiers >= Seeds, "What is built in a conquered country does nothing for its new owner");
    }

    [Fact]
    public void Three_years_of_conquest_effects_and_saves_leave_a_sound_world()
    {
        var log = LoggingSystem.Listen();
        using var game = PaperGame.Seeded(11);
        var random = new RandomSource(11);
        game.MakeWorld();
        var played = new PlayedWorld(game);
        var lastYear = game.World.GameTime.Year + Years;
        var active = new List<EffectSendData>();

        while (game.World.GameTime.Year < lastYear)
        {
            var month = game.World.GameTime.Month;
            while (game.World.GameTime.Month == month)
                played.PlayFrames(1);

            for (var i = random.Int(0, 5); i > 0; i--)
                ChangeCountry(played, game.World, random);

            SwitchEffects(played, game.World, active, random);
            played.Tick();
            WorldLaws.Check(played, game.World);

            if (random.Int(0, 6) != 0)
                continue;

            // Saves also in the middle of an action.
            ChangeCountry(played, game.World, random);
            played = SaveAndLoad(game, played, active);
            WorldLaws.Check(played, game.World);
        }

        played.Dispose();

        // The world goes on when one of its services or listeners fails, so only the log knows of it.
        Assert.Empty(log.Errors);
    }

    private static void ChangeCountry(PlayedWorld played, WorldData world, RandomSource random)
    {
        var countries = played.Get<IWorldCountriesManager>();
        var buildings = played.Get<IWorldBuildingsManager>();
        var country = world.AllCountries![random.Int(0, world.AllCountries.Count)];

        // Without his home the player has lost the game, and its time stands still.
        if (country.Key == world.Player!.BaseCountryKey)
            return;

        switch (random.Int(0, 4))
        {
            case 0:
                countries.FreeCountry(country.Key, world.Player.Key);
                Assert.True(countries.IsCountryCapital(country));
                break;
            case 1 when country.Buildings.Count > 0:
                buildings.UpgradeBuildingInCountry(country.Key, country.Buildings[random.Int(0, country.Buildings.Count)].Key);
                break;
            default:
                var taker = world.GetAllPlayers()[random.Int(0, world.AIPlayers!.Count + 1)];
                countries.ColonizeCountry(taker, country.Key);
                Assert.Same(taker, countries.GetCountryOwner(country.Key));
                break;
        }
    }

    private static void SwitchEffects(PlayedWorld played, WorldData world, List<EffectSendData> active, RandomSource random)
    {
        var effects = played.Get<IWorldEffectsManager>();
        if (active.Count > 0 && random.Int(0, 2) == 0)
        {
            var ended = active[random.Int(0, active.Count)];
            active.Remove(ended);
            var before = BonusOf(played, ended.Owner);
            effects.DeactivateEffect(ended);
            Assert.Equal(before - Bonus, BonusOf(played, ended.Owner), tolerance: 0.001f);
        }

        var owner = world.GetAllPlayers()[random.Int(0, world.AIPlayers!.Count + 1)].Key;
        var begun = new EffectSendData(owner, "test", new ModificatorsEffectData
        {
            Key = $"effect_{random.Int(0, int.MaxValue)}",
            Modificators = [new TagsFloatModificator(FloatModificatorOperation.Multiply, Bonus, 0, TagSets.TotalIncome)],
        });
        active.Add(begun);
        var without = BonusOf(played, owner);
        effects.ActivateEffect(begun);
        Assert.Equal(without + Bonus, BonusOf(played, owner), tolerance: 0.001f);
    }

    private static float BonusOf(PlayedWorld played, string owner) =>
        played.Get<IWorldModificatorsManager>().GetModificators(owner, TagSets.TotalIncome).Sum(modifier => modifier.Value);

    private static PlayedWorld SaveAndLoad(PaperGame game, PlayedWorld played, List<EffectSendData> active)
    {
        var worlds = game.Program.Get<IWorldDataManager>();
        var json = new GameJson(GameRecordTypes.Create());
        var saved = "";
        game.Wait(() =>
        {
            var saving = worlds.SaveGameState(SaveType.Auto);
            game.Loop.Dispatcher.Enqueue(Keep);
            return saving;
        });
        played.Dispose();
        worlds.ResetWorldData();

        Assert.True(game.Wait(() => worlds.TryLoadWorldData(SaveType.Auto)));
        Assert.Equal(saved, json.Write(game.World));

        // Effects aren't saved: their sources grant them again.
        active.Clear();
        return new PlayedWorld(game);

        // A save waits until all queued work is done. Computer countries make plans while its file is written, which aren't in it.
        void Keep()
        {
            if (game.Loop.Dispatcher.HasWork)
                game.Loop.Dispatcher.Enqueue(Keep);
            else
                saved = json.Write(game.World);
        }
    }

    /// <summary>Without colours: the first conquest may change a player's colour for good.</summary>
    private static List<string> StateOf(WorldData world) =>
    [
        .. world.AllCountries!.Select(country => $"{country.Key} {country.CurrentOwnerPlayerKey}"),
        .. world.GetAllPlayers().Select(player => $"{player.Key} {string.Join(' ', player.GetAllCountriesKeys().Order())}"),
    ];
}
