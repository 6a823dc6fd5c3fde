using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Game.Progress.Tutorial;
using Game.Session;

namespace Client.Screens.Shop;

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
