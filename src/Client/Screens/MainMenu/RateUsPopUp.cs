using Engine.Objects;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Time;
using Game.Analytics;
using Game.Rewards.Offers;
using Game.Saving;

namespace Client.Screens.MainMenu;

/// <summary>Asks whether the player likes the game. After a yes it leads to where he can rate it, and thanks him.</summary>
public sealed class RateUsPopUp : MenuQuestion
{
    private const double SecondsOfThanks = 4;

    public RateUsPopUp(IRateUsService rating, AnalyticsManager events)
        : this(new Button { Term = Terms.NotVery }, new Button { Term = Terms.LoveIt }, rating, events) { }

    private RateUsPopUp(Button no, Button yes, IRateUsService rating, AnalyticsManager events)
        : base(Terms.DoYouLikeIt, no, yes)
    {
        events.CustomEvent("RateUsShown");
        no.OnClick += () =>
        {
            events.CustomEvent("RateUsNotVery");
            Close();
        };
        yes.OnClick += () =>
        {
            events.CustomEvent("RateUsLoveIt");
            rating.HandleRateUs();
            (no.Active, yes.Active, QuestionText.Term) = (false, false, Terms.ThankYouForRating);
            CloseSoon().Forget();
        };

        void Close()
        {
            events.CustomEvent("RateUsClosed");
            Destroy();
        }

        async Task CloseSoon()
        {
            await Delay.Real(SecondsOfThanks, WhileAlive);
            Close();
        }
    }
}

/// <summary>Asks players who have come far, in the menu and never during a game.</summary>
public sealed partial class RateUsPopUpHandler : Component
{
    [Service] private IRateUsService _rating;
    [Service] private IGlobalSaveService _saves;
    [Service] private PlayerConsent _consent;
    [Service] private AnalyticsManager _events;

    protected override void WhenCreated() => Ask().Forget();

    private async Task Ask()
    {
        await _saves.GetData();

        // One question at a time.
        await Frames.Until(() => _consent.IsKnown, Owner.WhileAlive);
        if (_rating.TryShowClientPopup())
            Owner.Add(new RateUsPopUp(_rating, _events));
    }
}
