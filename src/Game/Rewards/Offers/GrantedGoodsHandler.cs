using Foundation.Services;
using Foundation.Time;
using Game.Configuration.Keys;
using Game.Economy.Boosts;
using Game.Economy.Resources;
using Game.Rewards.Books;
using Game.Rewards.Daily;
using Game.Rewards.Managers;
using Game.Rewards.Tickets;
using Game.World.Players;

namespace Game.Rewards.Offers;

/// <summary>Gives granted things that aren't plans: the starter pack, and larger gifts of the shop.</summary>
public sealed partial class GrantedGoodsHandler : IDisposable
{
    /// <summary>What the starter pack and the gifts hold.</summary>
    public const int Tickets = 10;
    public const int Books = 20;
    public const int SecondsOfDoubleIncome = 1800;

    [Service] private IEntitlements _entitlements;
    [Service] private RewardPayments _payments;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldStrategicResourcesManager _resources;
    [Service] private IWeeklySupplyDropService _supplies;
    [Service] private IIncomeBoostService _boosts;
    [Service] private ITicketsService _tickets;
    [Service] private ICountryManagersController _managers;
    [Service] private IManagerRewardService _managerRewards;
    [Service] private IBooksService _books;

    /// <summary>Gives the new managers. Not raised when there are none.</summary>
    public event Action<IReadOnlyList<CountryManagerConfig>>? OnManagersGiven;

    public void Init() => _entitlements.OnGranted += Give;

    public void Dispose() => _entitlements.OnGranted -= Give;

    private void Give(string key)
    {
        switch (key)
        {
            case OfferKeys.StarterPack:
                _payments.Pay(
                    key,
                    turn: "once",
                    () => _resources.AddAllStrategicResourcesToCountry(_players.GetMyPlayerData().BaseCountryKey, 30),
                    () => _boosts.ActivateIncomeBoostWithPercentage(400, 3600)).Forget();
                break;
            case OfferKeys.Supplies when _supplies.GetTierClaimType(_supplies.CurrentTier) == WeeklySupplyDropClaimType.InAppPurchase:
                _supplies.ApplyClaimAndAdvance().Forget();
                break;
            case OfferKeys.EpicManager:
                GiveManager(key, Rarity.Epic);
                break;
            case OfferKeys.LegendaryManager:
                GiveManager(key, Rarity.Legendary);
                break;
            case OfferKeys.SpecialManager:
                GiveManager(key, Rarity.Special);
                break;
            case OfferKeys.DoubleIncome:
                _boosts.ActivateIncomeBoostWithPercentage(100, SecondsOfDoubleIncome);
                break;
            case OfferKeys.Tickets:
                _tickets.AddTickets(Tickets);
                break;
            case OfferKeys.BookPile:
                _books.AddBooks(Books);
                break;
            case OfferKeys.Limited:
                _tickets.AddTickets(Tickets);
                _books.AddBooks(Books);
                break;
            case OfferKeys.ManagerChest:
                OnManagersGiven.Tell(_managers.AddRandomManagersFromChest(ManagerChestConfig.Usual, isAddGuaranteed: true));
                break;
        }
    }

    /// <summary>One of each rarity a day.</summary>
    private void GiveManager(string key, Rarity rarity)
    {
        if (!_managerRewards.IsDailyPurchaseAvailable(key))
            return;

        var given = _managers.AddRandomManager(1, rarity);
        _managerRewards.MarkDailyPurchaseUsed(key);
        OnManagersGiven.Tell(given);
    }
}
