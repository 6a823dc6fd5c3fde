using Client.Advertising;
using Client.Hud;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Foundation.Values;
using Game.Configuration.Keys;
using Game.Military.War;
using Game.Progress.Tutorial;
using Game.Rewards.Tickets;
using Game.Session;

namespace Client.Screens.Shop;

/// <summary>The card of a <see cref="RepeatedOffer"/>, with its answers always in the same places.</summary>
public abstract partial class RepeatedOfferScreen : CardScreen, IInputCanClosedUI
{
    private readonly RewardButton _reward;
    private readonly Picture _sign;

    protected RepeatedOfferScreen(Picture sign, string acceptTerm, string placement)
    {
        _sign = sign;
        AcceptButton = new Button { Term = acceptTerm, Look = ButtonLook.BestAnswer };
        _reward = new RewardButton { Button = AcceptButton, Placement = placement, NamesPrice = true };
    }

    public Button AcceptButton { get; }

    [Service] protected WorldSources World { get; private set; }

    protected override bool HoldsTime => true;

    /// <summary>Gives the player what he has paid for.</summary>
    protected abstract void Give();

    protected override void ComposeCard()
    {
        LeaderHead.Compose(Card, World, _sign);
        AcceptButton.Add(_reward);
        Card.More.Add(_reward.AboutText);
        Card.Answers = [new Button { Term = Terms.NotNow, Look = ButtonLook.Answer, Components = [new CloseScreenButton()] }, AcceptButton];
    }

    protected override void WhenCreated() => _reward.OnRewardWatched += isEarned =>
    {
        if (!isEarned)
            return;

        Give();
        Close();
    };
}

/// <summary>
/// Offers something that lasts for a while: from time to time, and again when it has ended. The offer stands among the notices beside the
/// map for some time; a click tells more.
/// </summary>
public abstract partial class RepeatedOffer : Component
{
    /// <summary>Real seconds that the notice is in view.</summary>
    private const double SecondsToSee = 30;

    /// <summary>Real seconds after which the notice says anew what the offer brings.</summary>
    private const double SecondsBetweenLooks = 0.25;

    [Service] private ITutorialService _tutorial;
    [Service] private IGameManager _game;
    [Service] private IGameplayScreensManager _screens;
    [Service] private ITicketsService _tickets;
    [Service] private IAdsProvider _ads;
    private int _waits;

    /// <summary>The last offer. While the player reads a sheet it doesn't go, and the next one may be due.</summary>
    private NoticeCard? _notice;

    [Service] protected WorldSources World { get; private set; }

    /// <summary>Game time from one offer to the next.</summary>
    protected abstract float SecondsBetween { get; }

    /// <summary>Whether the player has it now.</summary>
    protected abstract bool IsTaken { get; }

    /// <summary>What it is, as the name of a text, and what it does, ready to be read: a few words each.</summary>
    protected abstract (Picture Icon, string Title, string About) Notice { get; }

    /// <summary>Whether the player could have it: by a ticket or by the courier.</summary>
    protected virtual bool CanBeTaken => RewardButton.CanBeEarned(_tickets, _ads);

    /// <summary>Whether an offer that is due during a lesson comes right after it. Otherwise it is skipped.</summary>
    protected virtual bool WaitsForLessons => false;

    /// <param name="isContinue">True when the last one has just ended, false when it is offered on its own.</param>
    protected abstract void Show(IGameplayScreensManager screens, bool isContinue);

    protected override void WhenCreated() => _game.OnStartedGame += OfferLater;

    protected override void WhenDestroyed() => _game.OnStartedGame -= OfferLater;

    protected void Offer(bool isContinue)
    {
        if (!IsTaken && CanBeTaken && !_tutorial.IsAnyTutorialActive)
            ShowNotice(isContinue);

        OfferLater();
    }

    private void OfferLater() => OfferAfterWait(++_waits).Forget();

    private async Task OfferAfterWait(int wait)
    {
        await Delay.Game(SecondsBetween, Owner.WhileAlive);
        if (WaitsForLessons)
            await Frames.Until(() => !_tutorial.IsAnyTutorialActive, Owner.WhileAlive);

        // Only the newest timer counts: an offer in the meantime has started another one.
        if (wait == _waits)
            Offer(isContinue: false);
    }

    private void ShowNotice(bool isContinue)
    {
        if (_notice is { IsAlive: true })
            return;

        _notice = new NoticeCard
        {
            IconImage = { Picture = Notice.Icon, Tint = Theme.Gold },
            TitleText = { Term = Notice.Title },
            AboutText = { Text = Notice.About },
        };

        // What it brings may depend on the speed of the game, which can change while the card is seen.
        _notice.Add(new Every(SecondsBetweenLooks, () => _notice.AboutText.Text = Notice.About));
        _notice.Visit(
            _screens.GetUIScreen<GameplayScreen>()?.Notices ?? Owner,
            SecondsToSee,
            () => Show(_screens, isContinue),
            () => IsTaken || !CanBeTaken).Forget();
    }
}
