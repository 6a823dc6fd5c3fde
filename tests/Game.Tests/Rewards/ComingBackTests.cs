using Foundation.Services;
using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Rewards.Daily;
using Game.Rewards.Offers;
using Game.Rewards.Tickets;
using Game.Saving;
using Game.Session;
using Game.World;
using Game.World.Effects;
using Game.World.Records;
using Worlds;

namespace Game.Tests.Rewards;

public sealed class ComingBackTests : IDisposable
{
    private readonly PaperGame _game = new();
    private PlayedWorld _world;

    public ComingBackTests()
    {
        _game.MakeWorld();
        _world = new PlayedWorld(_game);
        _game.Wait(_game.Program.Get<IGlobalSaveService>().Init);
        _game.Wait(_game.Program.Get<ITicketsService>().Init);
        Saved = _game.Wait(_game.Program.Get<IGlobalSaveService>().GetData);
    }

    private PlayerData Me => _game.World.Player!;
    private GlobalSaveData Saved { get; }
    private IOfflineRewardService Reward => _world.Get<IOfflineRewardService>();

    public void Dispose()
    {
        _world.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void Whole_hours_are_paid_up_to_three_and_only_once()
    {
        using var mainThread = _game.Loop.Enter();
        _game.Time.Advance(TimeSpan.FromMinutes(59));
        Assert.Equal((false, 0), (Reward.IsReady, Reward.GetReward().MoneyReward));
        Assert.Equal(0, Receive(isDoubled: true));

        _game.Time.Advance(TimeSpan.FromHours(5));
        var income = _world.Get<IGameplayEconomyManager>().GetPlayerIncome(Me);
        Assert.Equal(TimeSpan.FromHours(3), Reward.GetReward().OfflineTime);
        Assert.Equal(2 * 3 * 3600 * 0.2 * income, Receive(isDoubled: true), 0.5);
        Assert.Equal(0, Receive(isDoubled: false));
    }

    /// <summary>As soon as the map appears, he may look at another window, which saves the game.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_hours_away_are_still_there_when_the_map_has_come_to_rest(bool hasSeenMap)
    {
        _game.Wait(() => _game.Program.Get<IWorldDataManager>().SaveGameState(SaveType.Auto));
        _world.Dispose();
        _game.Time.Advance(TimeSpan.FromHours(2.5));
        Assert.True(_game.Wait(_game.Program.Get<IGameLoader>().TryLoadLastSave));
        using var services = new Container(_game.Program);
        services.AddWorld();
        using (_game.Loop.Enter())
            services.Start();

        Assert.True(_game.Wait(services.Get<IGameManager>().InitGameAsync));
        if (hasSeenMap)
            services.Get<SessionOrder>().Tick(1);

        _game.Wait(() => _game.Program.Get<IWorldDataManager>().SaveGameState(SaveType.Auto));
        _game.Wait(services.Get<IGameManager>().StartGame);

        Assert.Equal(TimeSpan.FromHours(2.5), services.Get<IOfflineRewardService>().GetReward().OfflineTime);
    }

    [Fact]
    public void Whole_hours_that_were_left_in_the_safe_are_still_there_and_parts_of_the_first_one_are_not()
    {
        // Each visit takes another minute.
        _game.Time.Advance(TimeSpan.FromMinutes(58));
        _world = _world.LoadAgain();
        Assert.Equal(TimeSpan.Zero, Reward.GetReward().OfflineTime);

        _game.Time.Advance(TimeSpan.FromMinutes(90));
        _world = _world.LoadAgain().LoadAgain();
        Assert.Equal(TimeSpan.FromMinutes(92), Reward.GetReward().OfflineTime);

        _game.Time.Advance(TimeSpan.FromHours(5));
        _world = _world.LoadAgain();
        Assert.Equal(TimeSpan.FromHours(3), Reward.GetReward().OfflineTime);
        using (_game.Loop.Enter())
            Assert.True(Receive(isDoubled: false) > 0);

        _world = _world.LoadAgain();
        Assert.Equal((false, TimeSpan.Zero), (Reward.IsReady, Reward.GetReward().OfflineTime));
    }

    [Fact]
    public void After_the_clock_was_ahead_the_hours_count_from_now_on()
    {
        // He was paid while the clock was ahead. Now it is set back to the right time.
        _game.Time.Advance(TimeSpan.FromHours(2));
        using (_game.Loop.Enter())
            Assert.True(Receive(isDoubled: false) > 0);

        _game.World.OfflineRewardPaidUntil = _game.World.OfflineRewardPaidUntil.AddHours(10);
        _world = _world.LoadAgain();
        using var mainThread = _game.Loop.Enter();
        Assert.Equal((false, TimeSpan.Zero), (Reward.IsReady, Reward.GetReward().OfflineTime));
        Assert.Equal(0, Receive(isDoubled: false));

        _game.Time.Advance(TimeSpan.FromHours(2));
        Assert.Equal(TimeSpan.FromHours(2), Reward.GetReward().OfflineTime);
    }

    [Fact]
    public void Tickets_are_never_owed_and_outlast_the_game()
    {
        using var mainThread = _game.Loop.Enter();
        var tickets = _game.Program.Get<ITicketsService>();
        var before = tickets.CurrentTickets;
        Assert.False(tickets.SpendTicket(before + 1) || tickets.SpendTicket(0) || tickets.SpendTicket(-1));
        tickets.AddTickets(-5);
        Assert.Equal(before, tickets.CurrentTickets);

        tickets.AddFreeTickets(2);
        Assert.True(tickets.SpendTicket(1));
        Assert.False(tickets.IsFreeTicketAvailable());
        Assert.Equal(before + 1, Saved.Tickets);
    }

    [Fact]
    public void A_premium_plan_counts_once_and_ends()
    {
        var vip = _game.Program.Get<IVipService>();
        Assert.False(vip.IsVip);
        vip.SetVipStatus();
        vip.SetVipStatus();
        Assert.Equal((1, 360), (Bonuses(), Reward.GetMaxOfflineRewardTimeMinutes()));
        vip.ResetVipStatus();
        Assert.Equal((0, 180), (Bonuses(), Reward.GetMaxOfflineRewardTimeMinutes()));

        int Bonuses() => _world.Get<IWorldModificatorsManager>().GetModificators(Me.Key, TagSets.ExplorationMoney).Count;
    }

    [Fact]
    public void Only_who_has_come_far_is_asked_whether_he_likes_it_and_not_again_for_three_days()
    {
        using var mainThread = _game.Loop.Enter();
        var (rating, save) = (_world.Get<IRateUsService>(), Saved);
        save.TotalCountriesColonized = 2;
        Assert.False(rating.TryShowClientPopup());
        save.TotalCountriesColonized = 3;
        Assert.True(rating.TryShowClientPopup());
        _game.Time.Advance(TimeSpan.FromDays(2.9));
        Assert.False(rating.CanShowClientPopup);
        _game.Time.Advance(TimeSpan.FromDays(0.2));
        Assert.True(rating.CanShowClientPopup);
        rating.HandleRateUs();
        Assert.False(rating.CanShowClientPopup);
    }

    private double Receive(bool isDoubled)
    {
        var before = Me.Balance;
        Reward.ApplyReward(Reward.GetReward(), isDoubled);
        return Me.Balance - before;
    }
}
