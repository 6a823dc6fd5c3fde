using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Events.Story;
using Game.Military.Armies;
using Game.Saving;
using Game.Session;
using Game.World.Countries;
using Worlds;

namespace Game.Tests.Saving;

public sealed class LoadedWorldTests
{
    private const int Minutes = 15;

    /// <summary>Modifiers that are added up in another order make a difference in the last digits.</summary>
    private const double Rounding = 0.0001;

    [Fact]
    public void In_each_chapter_incomes_and_armies_are_those_of_the_save_as_soon_as_the_map_is_drawn()
    {
        var folder = Directory.CreateTempSubdirectory("meridian-test-");
        try
        {
            _ = new PaperEvening(
                "croatia_country",
                DifficultyKeys.Normal,
                isCareful: true,
                Minutes,
                copies: new Dictionary<int, string> { [Minutes] = folder.FullName });
            using var game = PaperGame.Of(folder.FullName);
            game.Wait(game.Program.Get<ISaveService>().InitAsync);
            Assert.True(game.Wait(game.Program.Get<IGameLoader>().TryLoadLastSave));
            var world = new PlayedWorld(game);
            Train(game, world);
            foreach (var chapter in game.Program.Get<IStorylineRemoteDataManager>().GetAllChapters())
            {
                var date = world.Get<IGameDateService>();
                date.DEBUG_AddMonths(Math.Max(12 * (chapter.StartTime.Year - date.GetCurrentDate().Year), 0));
                world.Settle();

                var (saved, loaded) = (Read(game, world), new Dictionary<string, double>());
                world = world.LoadAgain(drawn => loaded = Read(game, drawn));
                Assert.DoesNotContain(saved, figure => Math.Abs(loaded[figure.Key] - figure.Value) > Rounding * Math.Abs(figure.Value));
            }

            world.Dispose();
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    private static void Train(PaperGame game, PlayedWorld world)
    {
        var me = game.World.Player!;
        foreach (var army in game.World.GetCountry(me.BaseCountryKey)!.Armies.Armies)
            foreach (var training in army.Upgrades)
                world.Get<IWorldArmyManager>().UpgradePlayerCountryArmy(me.Key, me.BaseCountryKey, army.Key, training.Key);
    }

    private static Dictionary<string, double> Read(PaperGame game, PlayedWorld world)
    {
        var (economy, armies) = (world.Get<IGameplayEconomyManager>(), world.Get<IWorldArmyManager>());
        var (figures, countries) = (new Dictionary<string, double>(), world.Get<IWorldCountriesManager>());
        foreach (var player in game.World.GetAllPlayers())
        {
            figures["income of " + player.Key] = economy.GetPlayerIncome(player);
            figures["power of " + player.Key] = armies.GetPlayerTotalPower(player);
        }

        foreach (var country in game.World.AllCountries!)
            figures["power in " + country.Key] = countries.GetCountryGameData(country.Key)!.GetCurrentCountryBaseArmiesPower();

        return figures;
    }
}
