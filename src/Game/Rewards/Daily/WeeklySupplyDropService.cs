using Foundation.Services;
using Foundation.Time;
using Game.Configuration.Keys;
using Game.Economy.Resources;
using Game.Rewards.Offers;
using Game.Saving;
using Game.World.Players;

namespace Game.Rewards.Daily;

/// <summary>How the player gets a supply.</summary>
public enum WeeklySupplyDropClaimType
{
    Free = 0,

    /// <summary>For a ticket, or by courier.</summary>
    RewardAd = 1,

    /// <summary>Only where such things are sold.</summary>
    InAppPurchase = 2,
}

/// <summary>Supplies for the player's home, a few times a week, and more each time.</summary>
public interface IWeeklySupplyDropService
{
    event Action? OnStateChanged;

    void Init();

    /// <summary>How many were taken this week, and so the number of the next one.</summary>
    int CurrentTier { get; }

    /// <summary>How many come in a week.</summary>
    int TiersCount { get; }

    bool IsWeeklyLimitReached { get; }

    /// <summary>Whether there is room for any of it.</summary>
    bool HasRoom { get; }

    TimeSpan TimeUntilReset { get; }

    WeeklySupplyDropClaimType GetTierClaimType(int tier);

    /// <returns>Units of each resource.</returns>
    int GetResourceAmountForTier(int tier);

    /// <summary>Gives the next one. The caller has charged its price.</summary>
    Task ApplyClaimAndAdvance();
}

/// <inheritdoc cref="IWeeklySupplyDropService"/>
public sealed partial class WeeklySupplyDropService : IWeeklySupplyDropService
{
    private const double WeekDurationSeconds = 7 * DailyTimer.DayInSeconds;

    /// <summary>Units of each resource for every hour that a supply is worth.</summary>
    private const int BaseAmountPerHour = 4;

    private static readonly (int Hours, WeeklySupplyDropClaimType Claim)[] Tiers =
    [
        (1, WeeklySupplyDropClaimType.Free),
        (1, WeeklySupplyDropClaimType.RewardAd),
        (3, WeeklySupplyDropClaimType.RewardAd),
        (10, WeeklySupplyDropClaimType.InAppPurchase),
        (24, WeeklySupplyDropClaimType.InAppPurchase),
    ];

    [Service] private IGlobalSaveService _saves;
    [Service] private RewardPayments _payments;
    [Service] private IEntitlements _entitlements;
    [Service] private IWorldPlayersManager _players;
    [Service] private IWorldStrategicResourcesManager _resources;
    [Service] private IStrategicResourcesDataManager _kinds;
    [Service] private TimeProvider _clock;
    private GlobalSaveData? _save;

    public event Action? OnStateChanged;

    public int CurrentTier { get; private set; }

    public int TiersCount =>
        _entitlements.CanHave(OfferKeys.Supplies)
            ? Tiers.Length
            : Tiers.Count(tier => tier.Claim != WeeklySupplyDropClaimType.InAppPurchase);

    public bool IsWeeklyLimitReached => CurrentTier >= TiersCount;

    public bool HasRoom => _kinds.GetAllGameStrategicResourcesInfo().Any(
        resource => !_resources.IsCountryStrategicResourcesStorageFull(_players.GetMyPlayerData().BaseCountryKey, resource.Key));

    public TimeSpan TimeUntilReset => _save is null
        ? TimeSpan.Zero
        : new DailyTimer(WeekDurationSeconds, _clock) { LastClaimTime = _save.WeeklySupplyDropWeekStartTime }.GetRemainingTime();

    private DateTime Now => _clock.GetLocalNow().DateTime;

    public void Init() => Load().Forget();

    public WeeklySupplyDropClaimType GetTierClaimType(int tier) =>
        tier >= 0 && tier < Tiers.Length ? Tiers[tier].Claim : WeeklySupplyDropClaimType.Free;

    public int GetResourceAmountForTier(int tier) => tier >= 0 && tier < Tiers.Length ? Tiers[tier].Hours * BaseAmountPerHour : 0;

    public async Task ApplyClaimAndAdvance()
    {
        if (_save is null || IsWeeklyLimitReached)
            return;

        // Each is a reward of its own: the next one may be taken before the world is saved with this one.
        var (tier, week) = (CurrentTier++, _save.WeeklySupplyDropWeekStartTime);
        var paying = _payments.Pay(
            $"supplies {tier}",
            week.ToString("O"),
            () => _resources.AddAllStrategicResourcesToCountry(_players.GetMyPlayerData().BaseCountryKey, GetResourceAmountForTier(tier)),
            () => _save.WeeklySupplyDropPurchasesThisWeek = tier + 1);
        OnStateChanged.Tell();
        await paying;
    }

    private async Task Load()
    {
        _save = await _saves.GetData();
        CurrentTier = Math.Clamp(_save.WeeklySupplyDropPurchasesThisWeek, 0, Tiers.Length);
        var passed = Now - _save.WeeklySupplyDropWeekStartTime;
        if (passed.TotalSeconds is >= 0 and < WeekDurationSeconds)
            return;

        // A clock that was set back brings no new supplies, and never blocks them for more than a week.
        if (passed > TimeSpan.Zero)
            CurrentTier = _save.WeeklySupplyDropPurchasesThisWeek = 0;

        _save.WeeklySupplyDropWeekStartTime = Now;
        _saves.SaveData(_save).Forget();
        OnStateChanged.Tell();
    }
}
