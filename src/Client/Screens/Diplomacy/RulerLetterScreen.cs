/*
 * Shows a letter of another ruler and passes the player's yes or no to RulerLetters. ComposeCard
 * places the two buttons and binds their clicks, while Init writes the words, the effect and the
 * lock of each for the given letter. Construct has to come before Init, which reads both services.
 */
using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Game.Diplomacy;
using Game.World.Records;

namespace Client.Screens.Diplomacy;

/// <summary>
/// A letter of another ruler, with a yes and a no, and what comes of each. Whoever closes it can think about it as long as it waits beside the map.
/// </summary>
public sealed class RulerLetterScreen : CardScreen, IInputCanClosedUI
{
    private readonly FactsView<RulerLetterData> _letter = new();
    private RulerLetters _letters = null!;
    private WorldSources _world = null!;

    protected override bool HoldsTime => true;

    /// <summary>
    /// Stays the same button from letter to letter; Init sets everything on it that depends on the
    /// letter.
    /// </summary>
    public Button YesButton { get; } = new() { Look = ButtonLook.Answer with { Height = 70 } };

    public Button NoButton { get; } = new() { Look = ButtonLook.Answer with { Height = 70 } };

    public void Construct(RulerLetters letters, WorldSources world) => (_letters, _world) = (letters, world);

    public void Init(RulerLetterData letter)
    {
        _letter.Init(letter);
        Card.TitleText.Text = RulerFacts.Describe(_world, letter);
        Card.SentenceText.Text = $"“{RulerFacts.Words.Read(_world, letter)}”";
        foreach (var (button, isYes) in ((Button, bool)[])[(YesButton, true), (NoButton, false)])
        {
            var (words, effect) = RulerFacts.DescribeAnswer(_world, letter, isYes);
            // Asked for each answer on its own, so a yes can be locked while the no stays open.
            // The letter isn't handed over: RulerLetters itself knows which one is meant.
            var canAnswer = _letters.CanAnswer(isYes);
            (button.Caption, button.Interactable) = (words, canAnswer);
            // A locked answer tells his money instead of its effect, and a balance of -50 is
            // written as 0.
            button.Note = canAnswer ? effect : _world.Say(Terms.YouHaveMoney, Money.Write(Math.Max(_world.Me.Balance, 0)));
        }
    }

    protected override void ComposeCard()
    {
        LeaderHead.Compose(
            Card,
            _letter,
            RulerFacts.Home,
            RulerFacts.Leader,
            LeaderHead.Title(_letter, RulerFacts.Home, ContentFacts.LeaderName.Of(RulerFacts.Leader)),
            _letter.Show(ContentFacts.LeaderNickname.Of(RulerFacts.Leader), new Label { Style = Text.Body, Colour = Theme.Pale }));
        Card.View.Height = 240;
        Card.Add(_letter);
        Card.More.Add(new Column { Gap = 10, Across = Alignment.Fill, Margin = new Edges(0, 22, 0, 0), Children = [YesButton, NoButton] });
        // Bound here and not in Init, where each further letter would add another handler and one
        // click would answer several times.
        YesButton.OnClick += () => Answer(isYes: true);
        NoButton.OnClick += () => Answer(isYes: false);
    }

    private void Answer(bool isYes)
    {
        _letters.Answer(isYes);
        Close();
    }
}
