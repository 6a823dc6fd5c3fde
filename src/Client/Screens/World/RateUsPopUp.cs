using Client.Shell;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Values;
using Game.Rewards.Offers;

namespace Client.Screens.World;

/// <summary>Asks whether the player likes the game. Who does is led to where he can say so.</summary>
public sealed class RateUsPopUp : AsyncTwoButtonsPopUp, IInputCanClosedUI
{
    private IRateUsService _rating = null!;

    protected override bool HoldsTime => true;

    public void Construct(IRateUsService rating) => _rating = rating;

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

    protected override void OnClickTrueAnswerButton()
    {
        _rating.HandleRateUs();
        base.OnClickTrueAnswerButton();
    }
}
