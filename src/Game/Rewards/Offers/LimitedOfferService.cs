using Foundation.Services;
using Game.Configuration.Keys;
using Game.Rewards.Daily;
using Game.Saving;

namespace Game.Rewards.Offers;

/// <summary>An offer for four hours of each day on which the player comes.</summary>
public interface ILimitedOfferService
{
    Task Init();

    /// <summary>Zero when it can't be had now.</summary>
    TimeSpan OfferTimeLeft { get; }
}

/// <inheritdoc cref="ILimitedOfferService"/>
/// <remarks>As long as offers can't be granted, no time runs and nothing is saved.</remarks>
public sealed partial class LimitedOfferService : ILimitedOfferService
{
    /// <summary>Real seconds that the offer stands.</summary>
    private const double SecondsOfOffer = 4 * 3600;

    [Service] private IEntitlements _entitlements;
    [Service] private IGlobalSaveService _saves;
    [Service] private TimeProvider _clock;
    private GlobalSaveData? _save;

    public TimeSpan OfferTimeLeft => _save is null ? TimeSpan.Zero : Since(SecondsOfOffer).GetRemainingTime();

    public async Task Init()
    {
        if (!_entitlements.CanHave(OfferKeys.Limited))
            return;

        _save = await _saves.GetData();
        if (!Since(DailyTimer.DayInSeconds).IsAvailable())
            return;

        _save.LastLimitedOfferStageTime = _clock.GetLocalNow().DateTime;
        await _saves.SaveData(_save);
    }

    private DailyTimer Since(double seconds) => new(seconds, _clock) { LastClaimTime = _save!.LastLimitedOfferStageTime };
}
