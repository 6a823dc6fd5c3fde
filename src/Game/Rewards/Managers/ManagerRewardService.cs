/*
 * Times the free manager chest and the daily manager offers, each through a DailyClaim of its own.
 * Init loads the last times from the global save and connects each claim to the events; until then
 * nothing is available. When a claim is used, Take saves the world first and the claim's time
 * after it, which is why the managers must be added before the Mark methods are called.
 */
using Foundation.Services;
using Foundation.Time;
using Game.Configuration.Keys;
using Game.Rewards.Daily;
using Game.Saving;

namespace Game.Rewards.Managers;

/// <summary>Knows when the player may open the next free chest of managers, and when he may have the next of each daily offer.</summary>
public interface IManagerRewardService : IDisposable
{
    /// <summary>Tells the offer's key.</summary>
    event Action<string>? OnDailyPurchaseAvailable;

    /// <summary>
    /// Raised only while some time is left, never with zero.
    /// </summary>
    event Action<string, TimeSpan>? OnDailyPurchaseTimeLeftUpdated;

    event Action? OnFreeChestAvailable;

    event Action<TimeSpan>? OnFreeChestTimeLeftUpdated;

    Task Init();

    bool IsDailyPurchaseAvailable(string offerKey);

    TimeSpan GetDailyPurchaseRemainingTime(string offerKey);

    /// <summary>Call it after the managers were added: it saves them with the world.</summary>
    void MarkDailyPurchaseUsed(string offerKey);

    bool IsFreeChestAvailable();

    TimeSpan GetFreeChestRemainingTime();

    /// <inheritdoc cref="MarkDailyPurchaseUsed"/>
    void MarkFreeChestUsed();
}

/// <inheritdoc cref="IManagerRewardService"/>
public sealed partial class ManagerRewardService : IManagerRewardService
{
    /// <summary>
    /// Only these keys get a claim. Any other key is never available, and marking it as used does
    /// nothing.
    /// </summary>
    private static readonly string[] Offers = [OfferKeys.EpicManager, OfferKeys.LegendaryManager, OfferKeys.SpecialManager];

    private readonly Dictionary<string, DailyClaim> _offers = [];

    [Service] private IGlobalSaveService _saves;
    [Service] private IAutoSaveService _worldSaves;
    [Service] private TimeProvider _time;
    private DailyClaim? _freeChest;

    public event Action<string>? OnDailyPurchaseAvailable;
    public event Action<string, TimeSpan>? OnDailyPurchaseTimeLeftUpdated;
    public event Action? OnFreeChestAvailable;
    public event Action<TimeSpan>? OnFreeChestTimeLeftUpdated;

    public async Task Init()
    {
        // Ends the claims of an earlier Init, which would otherwise be replaced without being
        // disposed.
        Dispose();
        var data = await _saves.GetData();
        // Each claim gets its saved time, a way to write a new time into the loaded data, and the
        // two callbacks that raise the events. Writing only changes that data in memory; Take does
        // the saving.
        foreach (var offer in Offers)
            _offers[offer] = new DailyClaim(
                _time, data.GetLastManagerPurchaseTime(offer), time => data.SetLastManagerPurchaseTime(offer, time),
                () => OnDailyPurchaseAvailable.Tell(offer),
                left => TellTimeLeft(left, left => OnDailyPurchaseTimeLeftUpdated.Tell(offer, left)));

        _freeChest = new DailyClaim(
            _time, data.LastFreeManagerChestTime, time => data.LastFreeManagerChestTime = time,
            () => OnFreeChestAvailable.Tell(), left => TellTimeLeft(left, left => OnFreeChestTimeLeftUpdated.Tell(left)));
    }

    public bool IsDailyPurchaseAvailable(string offerKey) => _offers.GetValueOrDefault(offerKey)?.IsAvailable == true;

    /// <summary>
    /// Zero is also the answer for an unknown key or before Init, so it doesn't prove that the
    /// offer can be had; ask IsDailyPurchaseAvailable for that.
    /// </summary>
    public TimeSpan GetDailyPurchaseRemainingTime(string offerKey) => _offers.GetValueOrDefault(offerKey)?.RemainingTime ?? TimeSpan.Zero;

    /// <summary>
    /// Returns without waiting for the saves, so the caller doesn't learn whether they succeeded.
    /// </summary>
    public void MarkDailyPurchaseUsed(string offerKey) => Take(_offers.GetValueOrDefault(offerKey)).Forget();

    public bool IsFreeChestAvailable() => _freeChest?.IsAvailable == true;

    public TimeSpan GetFreeChestRemainingTime() => _freeChest?.RemainingTime ?? TimeSpan.Zero;

    public void MarkFreeChestUsed() => Take(_freeChest).Forget();

    public void Dispose()
    {
        foreach (var offer in _offers.Values)
            offer.Dispose();

        _freeChest?.Dispose();
    }

    private static void TellTimeLeft(TimeSpan left, Action<TimeSpan> tell)
    {
        if (left > TimeSpan.Zero)
            tell(left);
    }

    /// <summary>The managers are saved before the used-up day: a crash in between must not cost them.</summary>
    private async Task Take(DailyClaim? claim)
    {
        // There is no claim for an unknown offer or before Init, and then the world isn't saved
        // either.
        if (claim == null)
            return;

        // The claim is taken before the first await, so that happens before the caller goes on. If
        // the world save returns false, the method ends here: Keep isn't called and the global
        // save isn't started.
        claim.TakeUnsaved();
        if (!await _worldSaves.SaveInPeace())
            return;

        claim.Keep();
        await _saves.SaveData();
    }
}
