using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.Events.Policies;
using Game.World.Records;

namespace Client.Screens.Policies;

/// <summary>The policies in force, what they bring and cost, and when the player chooses again.</summary>
public sealed partial class PolicyDescriptionPopUp : BasePopUp, IInputCanClosedUI
{
    private readonly PopUpCard _card = new() { Title = Terms.YourPolicies };
    private readonly PlayerView _me = new();
    [Service] private IWorldPoliciesManager _policies;
    [Service] private WorldSources _world;
    private int _secondsLeft = -1;

    public Button CloseButton { get; } = new() { Term = Terms.Close, Look = ButtonLook.Answer };

    public void Init() => _me.UpdateView();

    protected override Widget Compose()
    {
        LeaderHead.Compose(_card, _world, new Image { Picture = new Picture("icons/scroll-unfurled"), Tint = Theme.Gold });
        _card.More.Add(_me);
        _card.More.Add(_me.ShowEach(
            new Fact<PlayerData, IReadOnlyList<IPoliciesCardInfo>?>((_, _) => _policies.GetCurrentPlayerSelectedPolicies()),
            new Column { Gap = Theme.Gap, Margin = new Edges(0, 22, 0, 0) },
            card => new Box { Style = BoxStyles.Row, Padding = new Edges(20, 16), Children = [new PolicyLine(card)] }));
        _card.Answers = [CloseButton];
        CloseButton.OnClick += Hide;
        return _card;
    }

    protected override void WhenEnabled()
    {
        _policies.OnUpdatedPolicies += Update;
        _policies.OnUpdatedPoliciesTime += ShowTime;
        ShowTime();
    }

    protected override void WhenDisabled()
    {
        _policies.OnUpdatedPolicies -= Update;
        _policies.OnUpdatedPoliciesTime -= ShowTime;
    }

    /// <summary>Closes when the policies have ended.</summary>
    private void Update(PlayerPoliciesData policies)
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
