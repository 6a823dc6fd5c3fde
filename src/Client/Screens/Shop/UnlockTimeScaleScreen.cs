using Client.Shell;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.Session;

namespace Client.Screens.Shop;

/// <summary>Offers the fastest speed for a while, or for a while longer.</summary>
public sealed partial class UnlockTimeScaleScreen() : RepeatedOfferScreen(Icons.Time, Terms.SpeedUp, "unlock_time_scale")
{
    [Service] private IGameTimeManager _time;

    /// <param name="isContinue">True when the fast speed has just ended, false when it is offered on its own.</param>
    public void Init(bool isContinue) =>
        (Card.TitleText.Term, Card.SentenceText.Term) = (Terms.SpeedUpTitle, isContinue ? Terms.SpeedUpMore : Terms.SpeedUpOffer);

    protected override void Give() => _time.SetTemporaryGameTimeScale(GameTimeManager.MaxTimeScale, isSetCurrentNormalTime: true);
}

/// <summary>Offers the fastest speed from time to time, and whenever it has ended.</summary>
public sealed partial class GameTimeContinueLockedTimeBonusHandler : RepeatedOffer
{
    /// <summary>Seconds of game time.</summary>
    private const float UNLOCK_TIME_SCALE_OFFER_COOLDOWN_SECONDS = 300;

    [Service] private IGameTimeManager _time;

    protected override float SecondsBetween => UNLOCK_TIME_SCALE_OFFER_COOLDOWN_SECONDS;

    protected override bool IsTaken => _time.IsLockedTimeScalesUnlocked;

    protected override (Picture Icon, string Title, string About) Notice =>
        (new("icons/pocket-watch"), Terms.SpeedUpTitle, World.Say(Terms.SpeedUpAbout));

    protected override void Show(IGameplayScreensManager screens, bool isContinue) => screens.ShowContinueUnlockTimeScreen(isContinue);

    protected override void WhenCreated()
    {
        base.WhenCreated();
        _time.OnLockedTimeScalesStateChanged += OfferMore;
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        _time.OnLockedTimeScalesStateChanged -= OfferMore;
    }

    private void OfferMore(bool isLocked)
    {
        if (isLocked)
            Offer(isContinue: true);
    }
}
