using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Services;
using Foundation.Values;
using Game.Events.Policies;

namespace Client.Screens.Policies;

/// <summary>Policies below each other, each with its sign, its name and its description.</summary>
public sealed class PolicyRows : Column
{
    private readonly List<(FactsView<IPoliciesCardInfo> Card, Label Text)> _rows = [];

    public PolicyRows() => (Gap, Margin) = (14, new Edges(0, 22, 0, 0));

    public void Show(IEnumerable<(IPoliciesCardInfo Card, string Text)> policies)
    {
        var count = 0;
        foreach (var (card, text) in policies)
        {
            if (count == _rows.Count)
                AddRow();

            _rows[count].Card.Init(card);
            _rows[count].Text.Text = text;
            ((Widget)Children[count++]).Active = true;
        }

        for (var i = count; i < _rows.Count; i++)
            Children[i].Active = false;
    }

    private void AddRow()
    {
        var (card, text) = (new FactsView<IPoliciesCardInfo>(), new Label { Style = Text.Muted, Colour = Theme.Pale, Lines = 0 });
        _rows.Add((card, text));
        Add(new Box
        {
            Style = BoxStyles.Row,
            Padding = new Edges(20, 16),
            Children =
            [
                new Row
                {
                    Gap = 18,
                    Children =
                    [
                        PolicySign.Compose(card, 56),
                        new Column
                        {
                            Grow = 1,
                            Gap = 3,
                            Children = [card.Show(PolicyFacts.Name, new Label { Style = Text.Section }), text],
                        },
                    ],
                },
            ],
            Components = [card],
        });
    }
}

/// <summary>The policies in force, what they bring and cost, and when the player chooses again.</summary>
public sealed partial class PolicyDescriptionPopUp : BasePopUp, IInputCanClosedUI
{
    private readonly PopUpCard _card = new() { Title = Terms.YourPolicies };
    private readonly PolicyRows _rows = new();
    [Service] private IWorldPoliciesManager _policies;
    [Service] private WorldSources _world;
    private int _secondsLeft = -1;

    public Button CloseButton { get; } = new() { Term = Terms.Close, Look = ButtonLook.Answer };

    public void Init()
    {
        _rows.Show(_policies.GetCurrentPlayerSelectedPolicies().Select(
            card => (
                card,
                $"{PolicyFacts.Effect.Read(_world, card)}\n<color={Shades.Drawback}>{PolicyFacts.Drawback.Read(_world, card)}</color>")));
        ShowTime();
    }

    protected override Widget Compose()
    {
        _card.View.Height = 240;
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
