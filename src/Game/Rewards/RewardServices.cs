using Foundation.Services;
using Game.Rewards.Books;
using Game.Rewards.Daily;
using Game.Rewards.Managers;
using Game.Rewards.Offers;
using Game.Rewards.Tickets;

namespace Game.Rewards;

/// <summary>What the player gets for coming back, and what other games sell.</summary>
public static class RewardServices
{
    /// <summary>What the player owns in all his worlds. Where other games ask a shop, these answer at once.</summary>
    public static Container AddShop(this Container services)
    {
        services.Add<NoTickets>().AsAll();
        services.Add<StoreReview>();
        services.Add<PaidPlans>();
        return services;
    }

    public static Container AddRewards(this Container services)
    {
        services.Add<NoOfflineReward>().AsAll();
        services.Add<NoDailyRewards>().AsAll();
        services.Add<NoSupplyDrop>().AsAll();
        services.Add<NoOffers>().AsAll();
        services.Add<NoLimitedOffer>().AsAll();
        services.Add<BooksCurrencyController>().AsAll();
        services.Add<NoBooks>().AsAll();
        services.Add<NoManagers>().AsAll();
        return services;
    }

    private sealed class NoOfflineReward : IOfflineRewardService
    {
        public void Init() { }

        public void UpdateTimer() { }
    }

    private sealed class NoDailyRewards :
        IDailyRewardsService,
        IDailyQuestsService
    {
        public Task Init() => Task.CompletedTask;

        public void Dispose() { }
    }

    private sealed class NoSupplyDrop : IWeeklySupplyDropService
    {
        public void Init() { }
    }

    private sealed class NoOffers :
        IRateUsService,
        IStarterPackService,
        INoAdsService
    {
        public void Init() { }

        public void Dispose() { }
    }

    private sealed class NoLimitedOffer : ILimitedOfferService
    {
        public Task Init() => Task.CompletedTask;

        public void Dispose() { }
    }

    private sealed class NoBooks : IBooksService
    {
        public Task Init() => Task.CompletedTask;

        public void Dispose() { }
    }

    private sealed class NoManagers :
        ICountryManagersController,
        ICountryManagerHandler,
        IManagerRewardService
    {
        public Task Initialize() => Task.CompletedTask;

        public Task Init() => Task.CompletedTask;

        public void Dispose() { }
    }

    private sealed class NoTickets : ITicketsService
    {
        public event Action<int>? OnTicketsChanged { add { } remove { } }

        public Task Init() => Task.CompletedTask;

        public bool HasTickets(int count) => false;

        public bool SpendTicket(int count) => false;
    }
}
