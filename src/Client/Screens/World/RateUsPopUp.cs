using Client.Shell;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Values;
using Game.Analytics;
using Game.Rewards.Offers;

namespace Client.Screens.World;

/// <summary>Asks whether the player likes the game. Who does is led to where he can say so.</summary>
public sealed class RateUsPopUp : AsyncTwoButtonsPopUp, IInputCanClosedUI
{
    private IRateUsService _rating = null!;
    private AnalyticsManager _events = null!;

    protected override bool HoldsTime => true;

    public void Construct(IRateUsService rating, AnalyticsManager events) => (_rating, _events) = (rating, events);

    protected override Widget Compose()
    {
        (FalseAnswerButton.Term, TrueAnswerbutton.Term) = (Terms.NotVery, Terms.LoveIt);
        return new PopUpCard
        {
            Icon = new Picture("icons/hearts"),
            Title = Terms.DoYouLikeIt,
            Sentence = Terms.DoYouLikeItText,
            Answers = [FalseAnswerButton, TrueAnswerbutton],
        };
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
        base.OnClickTrueAnswerButton();
    }
}
