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
        services.Add<TicketsService>().AsAll();
        services.Add<StoreReview>();
        services.Add<PaidPlans>();
        services.Add<VipService>().AsAll();
        return services;
    }

    public static Container AddRewards(this Container services)
    {
        services.Add<OfflineRewardService>().AsAll();
        services.Add<RateUsService>().AsAll();
        services.Add<VipBenefitsHandler>();
        services.Add<NoDailyRewards>().AsAll();
        services.Add<NoSupplyDrop>().AsAll();
        services.Add<NoOffers>().AsAll();
        services.Add<NoLimitedOffer>().AsAll();
        services.Add<BooksCurrencyController>().AsAll();
        services.Add<BooksService>().AsAll();
        services.Add<CountryManagersController>().AsAll();
        services.Add<CountryManagerHandler>().As<ICountryManagerHandler>();
        services.Add<CountryManagerGains>().AsAll();
        services.Add<CountryManagersShop>().AsAll();
        services.Add<ManagerRewardService>().AsAll();
        return services;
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
}
