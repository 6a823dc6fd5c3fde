/*
 * Shows one letter of the rival on a card and passes the chosen answer to ArchRival. ComposeCard
 * builds the lasting widgets, and Init fills them for a letter and makes its answer buttons anew.
 * Construct has to come before Init, which reads the world and the rival at once. Only the letter
 * that ArchRival still holds gets answers; any other gets the ContinueButton alone.
 */
using Client.Map.Input;
using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Time;
using Game.Diplomacy;
using Game.World.Records;

namespace Client.Screens.Diplomacy;

/// <summary>
/// A letter of the player's rival, with what he can answer and what comes of each answer. Whoever closes it can think about it as long as it waits
/// beside the map.
/// </summary>
public sealed class RivalLetterScreen : CardScreen, IInputCanClosedUI
{
    private readonly FactsView<RivalLetterData> _letter = new();
    private readonly Label _outcomeText = new() { Style = Text.Body, Lines = 3, Margin = new Edges(0, 16, 0, 0) };
    /// <summary>
    /// Holds the ContinueButton for good, and beside it the answer buttons of the present letter.
    /// </summary>
    private readonly Column _answers = new() { Gap = 10, Across = Alignment.Fill, Margin = new Edges(0, 22, 0, 0) };
    private ArchRival _rival = null!;
    private CountryGuide _guide = null!;
    private WorldSources _world = null!;
    private RivalLetterData _shown = null!;

    /// <summary>For a letter that asks nothing, or too late.</summary>
    public Button ContinueButton { get; } = new() { Term = Terms.Continue, Look = ButtonLook.BestAnswer };

    protected override bool HoldsTime => true;

    public void Construct(ArchRival rival, CountryGuide guide, WorldSources world) => (_rival, _guide, _world) = (rival, guide, world);

    public void Init(RivalLetterData letter)
    {
        // Kept first, because ComposeAnswer and later Answer read the letter from here.
        _shown = letter;
        _letter.Init(letter);
        // The time left is handed over, not the end: a letter that ends at 500 has 60 left at 440.
        Card.TitleText.Text = ArchRivalFacts.Describe(_world, letter, letter.EndsAt - _world.World!.TotalTime);
        Card.SentenceText.Text = $"“{ArchRivalFacts.Words.Read(_world, letter)}”";
        _outcomeText.Text = ArchRivalFacts.Outcome.Read(_world, letter) ?? "";
        _outcomeText.Active = _outcomeText.Text.Length > 0;
        // Money is good news only when nothing is left to answer. While an answer is open, the
        // outcome stays pale.
        _outcomeText.Colour = (letter.Money > 0 && ArchRival.AnswersTo(letter) is []) || letter.Topic == RivalTopic.Befriended ? Theme.Good : Theme.Pale;

        // Buttons of the letter before would otherwise stay beside the new ones. The array is a
        // copy, so the loop doesn't walk through Children while they are destroyed.
        foreach (var old in _answers.Children.Where(answer => answer != ContinueButton).ToArray())
            old.Destroy();

        // A letter other than the one ArchRival holds can't be answered any more, so it can only
        // be closed.
        ContinueButton.Active = letter != _rival.Letter;
        foreach (var answer in ContinueButton.Active ? [] : ArchRival.AnswersTo(letter))
            _answers.Add(ComposeAnswer(answer));
    }

    protected override void ComposeCard()
    {
        LeaderHead.Compose(
            Card,
            _letter,
            ArchRivalFacts.Home,
            ArchRivalFacts.Leader,
            LeaderHead.Title(_letter, ArchRivalFacts.Home, ContentFacts.LeaderName.Of(ArchRivalFacts.Leader)),
            _letter.Show(ContentFacts.LeaderNickname.Of(ArchRivalFacts.Leader), new Label { Style = Text.Body, Colour = Theme.Pale }));
        Card.View.Height = 240;
        Card.Add(_letter);
        Card.More.Add(_outcomeText);
        Card.More.Add(_answers);
        _answers.Add(ContinueButton);
        ContinueButton.OnClick += Close;
    }

    private Button ComposeAnswer(RivalAnswer answer)
    {
        // An answer he can't give stays visible but locked, and its note tells his money instead
        // of the effect. A debt is written as 0.
        var (words, effect) = ArchRivalFacts.DescribeAnswer(_world, _shown, answer);
        var button = new Button
        {
            Look = ButtonLook.Answer with { Height = 70 },
            Caption = words,
            Note = _rival.CanAnswer(answer) ? effect : _world.Say(Terms.YouHaveMoney, Views.Economy.Money.Write(Math.Max(_world.Me.Balance, 0))),
            Interactable = _rival.CanAnswer(answer),
        };
        button.OnClick += () => Answer(answer);
        return button;
    }

    private void Answer(RivalAnswer answer)
    {
        // Of all pairs of topic and answer, only these two lead on to the country. The guide
        // starts after the card has closed, and nobody waits for it to arrive.
        var isRace = (_shown.Topic, answer) is (RivalTopic.Wants, RivalAnswer.Defy or RivalAnswer.Pay);
        _rival.Answer(answer);
        Close();

        // He wants to see what he has bet on.
        if (isRace && _world.Countries.GetCountryGameData(_shown.CountryKey) is { } country)
            _guide.LeadTo(country).Forget();
    }
}
