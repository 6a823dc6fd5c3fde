using Client.Advertising;
using Client.Hud;
using Client.Shell;
using Client.Widgets;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Storage;
using Foundation.Time;
using Foundation.Values;
using Game.ComputerPlayers;
using Game.Configuration.Keys;
using Game.Military.War;
using Game.Progress.Tutorial;
using Game.Rewards.Tickets;
using Game.Session;
using Game.World.Players;

namespace Client.Screens.Shop;

/// <summary>The card of a <see cref="RepeatedOffer"/>. Whichever it is, one says yes and no to it in the same places.</summary>
public abstract class RepeatedOfferScreen : CardScreen, IInputCanClosedUI
{
    private readonly RewardButton _reward;

    protected RepeatedOfferScreen(Picture icon, string acceptTerm, string placement)
    {
        Card.Icon = icon;
        AcceptButton = new Button { Term = acceptTerm, Look = ButtonLook.BestAnswer };
        _reward = new RewardButton { Button = AcceptButton, Placement = placement, NamesPrice = true, SavesTickets = true };
    }

    public Button AcceptButton { get; }

    protected override bool HoldsTime => true;

    /// <summary>Gives the player what he has paid for.</summary>
    protected abstract void Give();

    protected override void ComposeCard()
    {
        AcceptButton.Add(_reward);
        var never = EndOffersButton.Compose();
        (never.Anchors, never.Margin) = (Anchors.TopRight, new Edges(0, 24, 24, 0));
        Card.Add(never);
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

/// <summary>Lets no offer open by itself any more. All of them can still be had by hand.</summary>
public sealed class EndOffersButton : Component
{
    private IPreferences _preferences = null!;

    public void Construct(IPreferences preferences) => _preferences = preferences;

    public static Button Compose() => new()
    {
        Term = Terms.NotByItself, Look = ButtonLook.Plain, Components = [new EndOffersButton(), new CloseScreenButton()],
    };

    protected override void WhenCreated() => ((Button)Owner).OnClick += () => _preferences.SetInt(PreferenceKeys.NoOffers, 1);
}

/// <summary>
/// Offers something that lasts for a while: from time to time, and again when it has ended. The offer waits among the notices beside the map
/// and goes by itself; a click tells more.
/// </summary>
public abstract class RepeatedOffer : Component
{
    /// <summary>For which it is seen while the game runs. None hurries with a faster game.</summary>
    private const double SecondsToSee = 30;

    private ITutorialService _tutorial = null!;
    private IGameManager _game = null!;
    private IGameplayScreensManager _screens = null!;
    private IUIElementsProvider _view = null!;
    private QuietTime _quiet = null!;
    private IPreferences _preferences = null!;
    private ITicketsService _tickets = null!;
    private IAdsProvider _ads = null!;
    private IWorldPlayersManager _players = null!;
    private IWorldWarManager _wars = null!;
    private IAIAttackDelayProvider _attacks = null!;
    private int _waits;

    /// <summary>Game time from one offer to the next.</summary>
    protected abstract float SecondsBetween { get; }

    /// <summary>Whether the player has it now.</summary>
    protected abstract bool IsTaken { get; }

    /// <summary>What it is and what it does, in a few words each.</summary>
    protected abstract (Picture Icon, string Title, string About) Notice { get; }

    /// <summary>Whether the player may be asked for a ticket by itself. Else the offer waits for the courier.</summary>
    protected virtual bool AsksForTickets => true;

    private bool CanBeTaken =>
        !IsTaken
        && _quiet.HasSettledIn
        && !_preferences.Has(PreferenceKeys.NoOffers)
        && (AsksForTickets ? RewardButton.CanBeEarned(_tickets, _ads) : _ads.SecondsOfRest <= 0)
        && !IsInDanger;

    /// <summary>Who is attacked has no mind for offers.</summary>
    private bool IsInDanger => _players.GetMyPlayerData().GetAllCountriesKeys().Exists(country =>
        _wars.IsCountryInvolvedInBattle(country) || !_attacks.IsCountryScheduledForAttack(country));

    public void Construct(
        ITutorialService tutorial,
        IGameManager game,
        IGameplayScreensManager screens,
        IUIElementsProvider view,
        QuietTime quiet,
        IPreferences preferences,
        ITicketsService tickets,
        IAdsProvider ads,
        IWorldPlayersManager players,
        IWorldWarManager wars,
        IAIAttackDelayProvider attacks)
    {
        _tutorial = tutorial;
        _game = game;
        _screens = screens;
        _view = view;
        _quiet = quiet;
        _preferences = preferences;
        _tickets = tickets;
        _ads = ads;
        _players = players;
        _wars = wars;
        _attacks = attacks;
    }

    /// <param name="isContinue">Whether it has just ended, or is new to the player.</param>
    protected abstract void Show(IGameplayScreensManager screens, bool isContinue);

    protected override void WhenCreated() => _game.OnStartedGame += OfferLater;

    protected override void WhenDestroyed() => _game.OnStartedGame -= OfferLater;

    protected void Offer(bool isContinue) => OfferWhenFree(isContinue, ++_waits).Forget();

    private void OfferLater() => OfferAfterWait(++_waits).Forget();

    private async Task OfferAfterWait(int wait)
    {
        await Delay.Game(SecondsBetween, Owner.WhileAlive);

        // Only the newest wait counts: an offer in the meantime has begun another one.
        if (wait == _waits)
            Offer(isContinue: false);
    }

    private async Task OfferWhenFree(bool isContinue, int wait)
    {
        // Who had it is asked at once whether he wants more: later, he would have missed it already.
        if (CanBeTaken && !_tutorial.IsAnyTutorialActive && (isContinue || _quiet.IsTimeForOffers))
        {
            await _view.WaitUntilMapSeen(Owner.WhileAlive);
            if (wait != _waits)
                return;

            if (CanBeTaken)
            {
                _quiet.NoteOffer();
                await ShowNotice(isContinue);
            }
        }

        if (wait == _waits)
            OfferLater();
    }

    private async Task ShowNotice(bool isContinue)
    {
        var card = new NoticeCard { IconImage = { Picture = Notice.Icon, Tint = Theme.Gold }, TitleText = { Term = Notice.Title }, AboutText = { Term = Notice.About } };
        await card.Visit(_screens.GetUIScreen<GameplayScreen>()?.Notices ?? Owner, SecondsToSee, () => Show(_screens, isContinue), () => IsTaken);
    }
}
