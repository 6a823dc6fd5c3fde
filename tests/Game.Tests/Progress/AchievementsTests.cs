using Foundation.Services;
using Game.Configuration.Keys;
using Game.Economy.Loans;
using Game.Economy.Shops;
using Game.Events.Quests;
using Game.Military.Armies;
using Game.Progress.Achievements;
using Game.Saving;
using Game.World.Countries;
using Worlds;

namespace Game.Tests.Progress;

public sealed class AchievementsTests
{
    [Fact]
    public void Steps_that_were_jumped_over_are_completed_and_no_count_overflows()
    {
        var save = new AchievementSaveData();
        save.AddAchievementProgressValue(Achievement.TAKE_A_LOAN, 12_000);

        Assert.True(save.IsAchievementCompleted(Achievement.TAKE_A_LOAN, 1_000));
        Assert.True(save.IsAchievementCompleted(Achievement.TAKE_A_LOAN, 10_000));
        Assert.False(save.IsAchievementCompleted(Achievement.TAKE_A_LOAN, 100_000));

        save.AddAchievementProgressValue(Achievement.TAKE_A_LOAN, int.MaxValue);
        save.AddAchievementProgressValue(Achievement.TAKE_A_LOAN, 1);
        Assert.Equal(int.MaxValue, save.GetAchievementProgressValue(Achievement.TAKE_A_LOAN));
        Assert.Equal(4, save.AchievementCompleteData.Count);
    }

    /// <summary>Progress is saved on the main thread, so that it can't change while it is written.</summary>
    [Fact]
    public void Deeds_are_written_together_on_the_main_thread()
    {
        using var game = new PaperGame();
        var mainThread = new MainThreadDispatcher();
        var deeds = new AchievementProgressListenersDispatcher();
        var saves = game.Program.Get<IGlobalSaveService>();
        game.Wait(saves.Init);
        deeds.Construct(saves, mainThread);

        for (var i = 0; i < 100; i++)
            deeds.AddAchievementProgressionValue(Achievement.COMPLETE_MISSION, 1);

        Assert.Equal(0, Count());
        mainThread.Drain();
        Assert.Equal(100, Count());

        int Count() => Kept(game)?.GetAchievementProgressValue(Achievement.COMPLETE_MISSION) ?? 0;
    }

    [Fact]
    public void What_the_player_does_is_counted_once_and_stays_with_him()
    {
        using var game = new PaperGame();
        game.MakeWorld();
        game.World.Player!.Balance = 1e9;
        var world = new PlayedWorld(game);

        world.Get<IWorldLoanManager>().TakeLoan(90.75f);
        Assert.True(world.Get<IWorldCountryShop>().Buy(new ArmyUnitsShopItemData(
            PaperGame.Home,
            ArmyKeys.Soldiers,
            game.World.GetCountry(PaperGame.Home)!.Armies.GetCountryArmy(ArmyKeys.Soldiers)!.Units[0].Key,
            1)));
        foreach (var task in world.Get<IWorldQuestsManager>().GetAllQuests()[0].Tasks)
            world.Get<IWorldCountriesManager>().ColonizeCountry(
                game.World.Player.Key, ((IColonizeCountryQuestTaskData)task.Task).TargetCountryKey);

        world.Tick();
        var missions = Count(Achievement.COMPLETE_MISSION);
        Assert.True(missions > 0);
        Assert.Equal((90, 1), (Count(Achievement.TAKE_A_LOAN), Count(Achievement.GENERAL_1)));

        // Missions that are completed in a save raise their events again when the world is loaded.
        world = world.LoadAgain();
        world.Tick();
        Assert.Equal(
            (90, 1, missions), (Count(Achievement.TAKE_A_LOAN), Count(Achievement.GENERAL_1), Count(Achievement.COMPLETE_MISSION)));

        world.Dispose();
        var kept = Kept(game)!;
        Assert.True(kept.IsAchievementCompleted(Achievement.GENERAL_1, 1));
        Assert.Equal(90, kept.GetAchievementProgressValue(Achievement.TAKE_A_LOAN));

        int Count(Achievement achievement) =>
            game.Wait(game.Program.Get<IGlobalSaveService>().GetData).Achievements.GetAchievementProgressValue(achievement);
    }

    private static AchievementSaveData? Kept(PaperGame game) =>
        game.Wait(() => game.Program.Get<IStorageService>().LoadJSONStreamed<GlobalSaveData>(SaveNames.Global))?.Achievements;
}
