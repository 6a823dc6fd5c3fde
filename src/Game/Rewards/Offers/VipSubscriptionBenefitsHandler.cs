using Foundation.Numbers;
using Foundation.Services;
using Foundation.Time;
using Game.Configuration.Keys;
using Game.Economy.Money;
using Game.Economy.Resources;
using Game.Exploration;
using Game.Rewards.Books;
using Game.Rewards.Daily;
using Game.Rewards.Managers;
using Game.Rewards.Tickets;
using Game.Saving;
using Game.World.Effects;
using Game.World.Players;

namespace Game.Rewards.Offers;

/// <summary>Gives what premium plans bring: something once, and the rest for as long as the player holds the plan.</summary>
public sealed partial class VipSubscriptionBenefitsHandler : IDisposable
{
    /// <summary>Modifiers add a share, so 1 doubles a value.</summary>
    private const float Doubled = 1;
    private const int BooksOfADay = 10;

    private static readonly Dictionary<string, TagsFloatModificator[]> Modificators = new()
    {
        [OfferKeys.TradeAndExplorePlan] =
        [
            .. new[] { TagSets.TradeReward, TagSets.TradeShipCapacity, TagSets.TradeFleets, TagSets.ExplorationMoney }
                .Select(tags => new TagsFloatModificator(FloatModificatorOperation.Multiply, Doubled, 0, tags)),
        ],
        [OfferKeys.NoAdsPlan] = [new(FloatModificatorOperation.Multiply, Doubled, 0, TagSets.TotalIncome)],
    };

    [Service] private IEntitlements _entitlements;
    [Service] private RewardPayments _payments;
    [Service] private IGlobalSaveService _saves;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldModificatorsManager _store;
    [Service] private IGameplayEconomyManager _economy;
    [Service] private IWorldStrategicResourcesManager _resources;
    [Service] private IWorldStrategicResourcesProductionService _production;
    [Service] private IWorldExploringCountriesManager _exploration;
    [Service] private IOfflineRewardService _offline;
    [Service] private ICountryManagersController _managers;
    [Service] private ITicketsService _tickets;
    [Service] private BooksCurrencyController _books;
    [Service] private TimeProvider _clock;

    public void Init()
    {
        _entitlements.OnGranted += Begin;
        _entitlements.OnEnded += End;
        foreach (var plan in _entitlements.Held)
            Begin(plan);
    }

    public void Dispose()
    {
        _entitlements.OnGranted -= Begin;
        _entitlements.OnEnded -= End;
    }

    private void Begin(string plan)
    {
        // A plan that is bought twice is still one plan.
        End(plan);
        ApplyFactors(plan, isHeld: true);
        if (Modificators.TryGetValue(plan, out var modificators))
            _store.AddModificators(_players.GetMyPlayerData().Key, modificators, isCanDublicate: true);

        GiveOnce(plan).Forget();
    }

    private void End(string plan)
    {
        ApplyFactors(plan, isHeld: false);
        if (Modificators.TryGetValue(plan, out var modificators))
            _store.RemoveModificators(_players.GetMyPlayerData().Key, modificators);
    }

    private void ApplyFactors(string plan, bool isHeld)
    {
        switch (plan)
        {
            case OfferKeys.IdlePlan:
                _offline.ApplyOfflineResourceIncomeModifier(isHeld ? 3 : 1);
                _offline.ApplyOfflineRewardTimeModifier(isHeld ? 2 : 1);
                _offline.ApplyOfflineIncomeModifier(isHeld ? 2 : 1);
                break;
            case OfferKeys.ResourcesPlan:
                _production.ApplyResourceProductionModifier(isHeld ? 3 : 1);
                _resources.ApplyResourceStorageModifier(isHeld ? 2 : 1);
                break;
            case OfferKeys.TradeAndExplorePlan:
                _exploration.ApplyExplorerCountModifier(isHeld ? 2 : 1);
                break;
        }
    }

    private async Task GiveOnce(string plan)
    {
        var save = await _saves.GetData();
        if (plan is OfferKeys.IdlePlan or OfferKeys.NoAdsPlan or OfferKeys.ManagerPlan && !save.RewardedPlans.Contains(plan))
            await _payments.Pay(plan, turn: "once", () => GiveToWorld(plan), () =>
            {
                save.RewardedPlans.Add(plan);
                if (plan == OfferKeys.NoAdsPlan)
                    _tickets.AddTickets(50);
                else if (plan == OfferKeys.ManagerPlan)
                    _books.Add(300);
            });

        if (plan != OfferKeys.ManagerPlan)
            return;

        // Once a day, however often the game is loaded.
        var today = _clock.GetLocalNow().Date;
        var isNewDay = save.LastPlanBooksDate < today;
        save.LastPlanBooksDate = today;
        if (isNewDay)
            _books.Add(BooksOfADay);
    }

    private void GiveToWorld(string plan)
    {
        switch (plan)
        {
            case OfferKeys.IdlePlan:
                _economy.AddMoneyToMainPlayer(25000);
                _resources.AddAllStrategicResourcesToCountry(_players.GetMyPlayerData().BaseCountryKey, 96);
                break;
            case OfferKeys.NoAdsPlan:
                _managers.AddRandomManager(1, Rarity.Special);
                break;
            case OfferKeys.ManagerPlan:
                _managers.AddRandomManager(3, Rarity.Epic);
                _managers.AddRandomManager(1, Rarity.Special);
                break;
        }
    }
}
