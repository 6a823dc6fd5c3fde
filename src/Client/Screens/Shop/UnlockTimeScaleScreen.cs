using Client.Advertising;
using Client.Shell;
using Engine.Widgets;
using Foundation.Values;
using Game.Session;

namespace Client.Screens.Shop;

/// <summary>Offers the fastest speed for a while, or for a while longer.</summary>
public sealed class UnlockTimeScaleScreen : GameScreen, IInputCanClosedUI
{
    private const string Placement = "unlock_time_scale";

    private IGameTimeManager _time = null!;

    public UnlockTimeScaleScreen() => ContinueUnlockButton = new RewardButton { Button = UnlockButton, Placement = Placement, NamesPrice = true };

    public Button UnlockButton { get; } = new() { Term = Terms.SpeedUp, Look = ButtonLook.BestAnswer };

    public RewardButton ContinueUnlockButton { get; }

    /// <summary>Is seen when the speed has just ended.</summary>
    public Label ContinueUnlockState { get; } = new() { Term = Terms.SpeedUpMore, Style = Text.Body, Lines = 0 };

    /// <summary>Is seen when the player could try it.</summary>
    public Label StartUnlockState { get; } = new() { Term = Terms.SpeedUpOffer, Style = Text.Body, Lines = 0 };

    protected override bool HoldsTime => true;

    public void Construct(IGameTimeManager time) => _time = time;

    public void Init(bool isContinueUnlock)
    {
        ContinueUnlockState.Active = isContinueUnlock;
        StartUnlockState.Active = !isContinueUnlock;
    }

    protected override Widget Compose()
    {
        UnlockButton.Add(ContinueUnlockButton);
        var frame = new PopUpFrame { TitleTerm = Terms.SpeedUpTitle, Content = [ContinueUnlockState, StartUnlockState, UnlockButton, EndOffersButton.Compose()] };
        frame.OnClose += Close;
        return frame;
    }

    protected override void WhenCreated() => ContinueUnlockButton.OnRewardWatched += Unlock;

    private void Unlock(bool isEarned)
    {
        if (!isEarned)
            return;

        _time.SetTemporaryGameTimeScale(GameTimeManager.MaxTimeScale, isSetCurrentNormalTime: true);
        Close();
    }
}

/// <summary>Offers the fastest speed from time to time, and whenever it has ended.</summary>
public sealed class GameTimeContinueLockedTimeBonusHandler : RepeatedOffer
{
    /// <summary>Seconds of game time.</summary>
    private const float UNLOCK_TIME_SCALE_OFFER_COOLDOWN_SECONDS = 300;

    private IGameTimeManager _time = null!;

    public void Construct(IGameTimeManager time) => _time = time;

    protected override float SecondsBetween => UNLOCK_TIME_SCALE_OFFER_COOLDOWN_SECONDS;

    protected override bool IsTaken => _time.IsLockedTimeScalesUnlocked;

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
