using Foundation.Logging;
using Foundation.Services;
using Foundation.Time;
using Game.Progress.Tutorial;
using Game.Saving;

namespace Game.Rewards.Offers;

/// <summary>Asks players who have come far whether they like the game, until they have rated it.</summary>
public interface IRateUsService
{
    /// <summary>The player was led to the shop, whether he has rated the game or not.</summary>
    event Action? OnRateStatusChanged;

    bool IsRatedPermanently { get; }

    bool CanShowClientPopup { get; }

    /// <summary>Whether the question may be shown now. Showing it starts the waiting time until the next one.</summary>
    bool TryShowClientPopup();

    /// <summary>Leads the player to where he can rate the game.</summary>
    void HandleRateUs();
}

/// <inheritdoc cref="IRateUsService"/>
public sealed partial class RateUsService : IRateUsService
{
    /// <summary>Countries that the player must have won in all his games before he is asked.</summary>
    private const int MinTotalColonies = 3;

    private static readonly TimeSpan Cooldown = TimeSpan.FromDays(3);

    [Service] private IGlobalSaveService _saves;
    [Service] private ITutorialService _tutorial;
    [Service] private StoreReview _shop;
    [Service] private TimeProvider _clock;

    public event Action? OnRateStatusChanged;

    public bool IsRatedPermanently => _saves.IsRateUsRatedPermanently();

    public bool CanShowClientPopup =>
        !IsRatedPermanently && !_tutorial.IsAnyTutorialActive && _saves.GetTotalColoniesCount() >= MinTotalColonies
        && _clock.GetUtcNow().UtcDateTime - _saves.GetLastRateUsClientPopupShownTime() >= Cooldown;

    public bool TryShowClientPopup()
    {
        if (!CanShowClientPopup)
            return false;

        _saves.SetLastRateUsClientPopupShownTime(_clock.GetUtcNow().UtcDateTime);
        return true;
    }

    public void HandleRateUs() => Rate().Forget();

    private async Task Rate()
    {
        if (await _shop.Launch() is var answer && answer == StoreReview.NoError)
            _saves.SetRateUsRatedPermanently();
        else
            LoggingSystem.LogError($"The shop took no rating: {answer}", LogChannel.ThirdPartyService);

        OnRateStatusChanged.Tell();
    }
}
