using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.Events.Policies;

namespace Client.Screens.Policies;

/// <summary>The policies in force, what they bring and cost, and when the player chooses again.</summary>
public sealed partial class PolicyDescriptionPopUp : BasePopUp, IInputCanClosedUI
{
    private readonly PopUpCard _card = new() { Title = Terms.YourPolicies };
    private readonly Column _rows = new() { Gap = Theme.Gap, Margin = new Edges(0, 22, 0, 0) };
    [Service] private IWorldPoliciesManager _policies;
    [Service] private WorldSources _world;
    private int _secondsLeft = -1;

    public Button CloseButton { get; } = new() { Term = Terms.Close, Look = ButtonLook.Answer };

    public void Init()
    {
        foreach (var old in _rows.Children.ToList())
            old.Destroy();

        foreach (var policy in _policies.GetCurrentPlayerSelectedPolicies())
        {
            var card = new FactsView<IPoliciesCardInfo>();
            _rows.Add(new Box
            {
                Style = BoxStyles.Row,
                Padding = new Edges(20, 16),
                Children = [new PolicyLine(card)],
                Components = [card],
            });
            card.Init(policy);
        }

        ShowTime();
    }

    protected override Widget Compose()
    {
        LeaderHead.Compose(_card, _world, new Image { Picture = new Picture("icons/scroll-unfurled"), Tint = Theme.Gold });
        _card.More.Add(_rows);
        _card.Answers = [CloseButton];
        CloseButton.OnClick += Hide;
        return _card;
    }

    protected override void WhenEnabled()
    {
        _policies.OnUpdatedPolicies += Update;
        _policies.OnUpdatedPoliciesTime += ShowTime;
    }

    protected override void WhenDisabled()
    {
        _policies.OnUpdatedPolicies -= Update;
        _policies.OnUpdatedPoliciesTime -= ShowTime;
    }

    /// <summary>Closes when the policies have ended.</summary>
    private void Update(Game.World.Records.PlayerPoliciesData policies)
    {
        if (policies.PoliciesCards.Count > 0)
            Init();
        else
            Hide();
    }

    private void ShowTime()
    {
        var seconds = (int)Math.Ceiling(Math.Max(_policies.GetLeftTimeUntilToNewPolicies(), 0));
        if (seconds == _secondsLeft)
            return;

        _secondsLeft = seconds;
        _card.SentenceText.Text = _world.Say(Terms.NewPoliciesIn, Figures.Clock(seconds));
    }
}
