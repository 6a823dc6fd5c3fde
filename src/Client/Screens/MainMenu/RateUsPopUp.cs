using Client.Shell;
using Engine.Objects;
using Engine.Widgets;
using Foundation.Time;
using Game.Analytics;
using Game.Rewards.Offers;
using Game.Saving;

namespace Client.Screens.MainMenu;

/// <summary>Asks whether the player likes the game. Who does is led to where he can say so, and thanked.</summary>
public sealed class RateUsPopUp : AsyncTwoButtonsPopUp, IInputCanClosedUI
{
    private const double SecondsOfThanks = 4;

    private readonly Panel _thanks = new()
    {
        Active = false,
        Anchors = Anchors.BottomRight,
        Padding = 20,
        Children = [new Label { Term = Terms.ThankYouForRating, Style = Text.Strong }],
    };

    private MenuQuestion _question = null!;
    private IRateUsService _rating = null!;
    private AnalyticsManager _events = null!;

    protected override bool IsInFront => false;

    public void Construct(IRateUsService rating, AnalyticsManager events) => (_rating, _events) = (rating, events);

    protected override Widget Compose()
    {
        (FalseAnswerButton.Term, TrueAnswerbutton.Term) = (Terms.NotVery, Terms.LoveIt);
        _question = new MenuQuestion(Terms.DoYouLikeIt, FalseAnswerButton, TrueAnswerbutton);
        _thanks.Offset = _question.Offset;
        return new Widget { Children = [_question, _thanks] };
    }

    protected override void WhenEnabled()
    {
        base.WhenEnabled();
        _events.CustomEvent("RateUsShown");
    }

    protected override void WhenDisabled()
    {
        _events.CustomEvent("RateUsClosed");
        base.WhenDisabled();
    }

    protected override void OnClickFalseAnswerButton()
    {
        _events.CustomEvent("RateUsNotVery");
        base.OnClickFalseAnswerButton();
    }

    protected override void OnClickTrueAnswerButton()
    {
        _events.CustomEvent("RateUsLoveIt");
        _rating.HandleRateUs();
        (_question.Active, _thanks.Active) = (false, true);
        Thank().Forget();
    }

    private async Task Thank()
    {
        await Delay.Real(SecondsOfThanks, Owner.WhileAlive);
        base.OnClickTrueAnswerButton();
    }
}

/// <summary>Puts the question to whoever comes into the menu and has come far in his games. Nobody is asked while he plays.</summary>
public sealed class RateUsPopUpHandler : Component
{
    private IRateUsService _rating = null!;
    private IGlobalSaveService _saves = null!;
    private BasePopUpsManager _popUps = null!;
    private PlayerConsent _consent = null!;

    public void Construct(IRateUsService rating, IGlobalSaveService saves, BasePopUpsManager popUps, PlayerConsent consent) =>
        (_rating, _saves, _popUps, _consent) = (rating, saves, popUps, consent);

    protected override void WhenCreated() => Ask().Forget();

    private async Task Ask()
    {
        await _saves.GetData();

        // One question at a time.
        await Frames.Until(() => _consent.IsKnown, Owner.WhileAlive);
        if (_rating.TryShowClientPopup())
            _popUps.Show<RateUsPopUp>();
    }
}
