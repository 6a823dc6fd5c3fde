using Client.Advertising;
using Engine.Objects;
using Engine.Screens;
using Engine.Widgets;
using Foundation.Time;
using Foundation.Values;
using Game.Progress.Tutorial;
using Game.Session;

namespace Client.Screens.Shop;

/// <summary>Offers the fastest speed for a while, or for a while longer.</summary>
public sealed class UnlockTimeScaleScreen : BaseScreen
{
    private const string Placement = "unlock_time_scale";

    private IGameTimeManager _time = null!;

    public required RewardButton ContinueUnlockButton { get; init; }

    /// <summary>Is seen when the speed has just ended.</summary>
    public required Widget ContinueUnlockState { get; init; }

    /// <summary>Is seen when the player could try it.</summary>
    public required Widget StartUnlockState { get; init; }

    public void Construct(IGameTimeManager time) => _time = time;

    /// <summary>The screen, still closed.</summary>
    public static Widget Compose()
    {
        var ticket = new Image { Picture = new Picture("icons/ticket"), Width = 26, Height = 26, Tint = Theme.Ink };
        var fast = new Image { Picture = Icons.Fastest, Width = 26, Height = 26, Tint = Theme.Ink };
        var unlock = new Button
        {
            Look = ButtonLook.Primary,
            Padding = new Edges(24, 12),
            Children =
            [
                new Row
                {
                    Anchors = Anchors.Centre,
                    Gap = Theme.SmallGap,
                    Children = [ticket, fast, new Label { Term = Terms.SpeedUp, Style = Text.Button, Colour = Theme.Ink }],
                },
            ],
        };
        var reward = new RewardButton { Button = unlock, Placement = Placement, TicketState = ticket, DefaultState = fast };
        unlock.Add(reward);

        var goOn = new Label { Term = Terms.SpeedUpMore, Style = Text.Body, Lines = 0 };
        var begin = new Label { Term = Terms.SpeedUpOffer, Style = Text.Body, Lines = 0 };
        var frame = new PopUpFrame { TitleTerm = Terms.SpeedUpTitle, Content = [goOn, begin, unlock], Active = false };
        var screen = new UnlockTimeScaleScreen { ContinueUnlockButton = reward, ContinueUnlockState = goOn, StartUnlockState = begin };
        frame.OnClose += screen.Close;
        frame.Add(screen);
        return frame;
    }

    public void Init(bool isContinueUnlock)
    {
        ContinueUnlockState.Active = isContinueUnlock;
        StartUnlockState.Active = !isContinueUnlock;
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
public sealed class GameTimeContinueLockedTimeBonusHandler : Component
{
    /// <summary>Seconds of game time.</summary>
    private const float UNLOCK_TIME_SCALE_OFFER_COOLDOWN_SECONDS = 300;

    private IGameTimeManager _time = null!;
    private ITutorialService _tutorial = null!;
    private IGameManager _game = null!;
    private int _waits;

    public required UnlockTimeScaleScreen Screen { get; init; }

    public void Construct(IGameTimeManager time, ITutorialService tutorial, IGameManager game) => (_time, _tutorial, _game) = (time, tutorial, game);

    /// <summary>The offer and whoever makes it. It has to stand before the game starts.</summary>
    public static Widget Compose()
    {
        var screen = UnlockTimeScaleScreen.Compose();
        return new Widget
        {
            Children = [screen],
            Components = [new GameTimeContinueLockedTimeBonusHandler { Screen = screen.Get<UnlockTimeScaleScreen>()! }],
        };
    }

    protected override void WhenCreated()
    {
        _game.OnStartedGame += OfferLater;
        _time.OnLockedTimeScalesStateChanged += OfferMore;
    }

    protected override void WhenDestroyed()
    {
        _game.OnStartedGame -= OfferLater;
        _time.OnLockedTimeScalesStateChanged -= OfferMore;
    }

    private void OfferLater() => OfferAfterWait(++_waits).Forget();

    private async Task OfferAfterWait(int wait)
    {
        await Delay.Game(UNLOCK_TIME_SCALE_OFFER_COOLDOWN_SECONDS, Owner.WhileAlive);

        // Another offer may have come first.
        if (wait == _waits)
            Offer(isContinueUnlock: false);
    }

    private void OfferMore(bool isLocked)
    {
        if (isLocked)
            Offer(isContinueUnlock: true);
    }

    private void Offer(bool isContinueUnlock)
    {
        if (!_time.IsLockedTimeScalesUnlocked && !_tutorial.IsAnyTutorialActive)
        {
            Screen.Init(isContinueUnlock);
            Screen.Open();
        }

        OfferLater();
    }
}
