using System.Numerics;
using Client.Map.Input;
using Client.Screens.Shop;
using Client.Shell;
using Client.Views;
using Client.Views.Economy;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Time;
using Game.Diplomacy;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Screens.Diplomacy;

/// <summary>
/// A letter of another ruler, be he the player's rival or not, with what can be answered and what comes of each answer. Whoever closes it can think about
/// it as long as it waits beside the map, and so does the next one: nobody has asked for that.
/// </summary>
public sealed class LetterScreen : CardScreen, IInputCanClosedUI
{
    /// <summary>Of the last answer above the edge of the screen: it has the same place in each letter, however much others write.</summary>
    private const float BelowCard = 140;

    /// <summary>From top to bottom, in all letters: no comes before yes.</summary>
    private static readonly RivalAnswer[] Order = [RivalAnswer.Defy, RivalAnswer.Silence, RivalAnswer.Pay, RivalAnswer.Agree];

    private static readonly Fact<IGameCountryData, IGameCountryData?> Home = new("LetterHome", static (_, home) => home);

    private readonly CountryView _writer = new();
    private readonly Label _outcomeText = new() { Style = Text.Body, Lines = 3, Margin = new Edges(0, 16, 0, 0) };
    private readonly Column _answers = new() { Gap = 10, Across = Alignment.Fill, Margin = new Edges(0, 22, 0, 0) };
    private ArchRival _rival = null!;
    private RulerLetters _rulers = null!;
    private IGameplayScreensManager _screens = null!;
    private CountryGuide _guide = null!;
    private WorldSources _world = null!;

    /// <summary>For a letter that asks nothing, or too late.</summary>
    public Button ContinueButton { get; } = new() { Term = Terms.Continue, Look = ButtonLook.BestAnswer };

    /// <summary>What can be answered, from top to bottom.</summary>
    public IEnumerable<Button> Answers => _answers.Children.OfType<Button>().Where(answer => answer != ContinueButton);

    protected override bool HoldsTime => true;

    public void Construct(ArchRival rival, RulerLetters rulers, IGameplayScreensManager screens, CountryGuide guide, WorldSources world) =>
        (_rival, _rulers, _screens, _guide, _world) = (rival, rulers, screens, guide, world);

    public void Init(RulerLetterData letter)
    {
        Show(letter.HomeKey, RulerFacts.Describe(_world, letter), RulerFacts.Words.Read(_world, letter), RulerFacts.Prospects.Read(_world, letter), isAnswered: letter != _rulers.Letter);
        foreach (var isYes in ContinueButton.Active ? [] : (bool[])[false, true])
            Offer(RulerFacts.DescribeAnswer(_world, letter, isYes), RulerLetters.EffectOf(letter, isYes).Price, _rulers.CanAnswer(isYes), () =>
            {
                _rulers.Answer(isYes);
                if ((letter.Topic, isYes) is (RulerTopic.Dream or RulerTopic.Alliance, true))
                    LeadTo(letter.CountryKey);
                else
                    Close();
            });
    }

    public void Init(RivalLetterData letter)
    {
        Show(
            letter.HomeKey,
            ArchRivalFacts.Describe(_world, letter, letter.EndsAt - _world.World!.TotalTime),
            ArchRivalFacts.Words.Read(_world, letter),
            ArchRivalFacts.Outcome.Read(_world, letter),
            isAnswered: letter != _rival.Letter);
        if ((letter.Money > 0 && ArchRival.AnswersTo(letter) is []) || letter.Topic == RivalTopic.Befriended)
            _outcomeText.Colour = Theme.Good;

        foreach (var answer in ContinueButton.Active ? (IEnumerable<RivalAnswer>)[] : ArchRival.AnswersTo(letter).OrderBy(static answer => Array.IndexOf(Order, answer)))
            Offer(ArchRivalFacts.DescribeAnswer(_world, letter, answer), ArchRival.EffectOf(letter, answer).Price, _rival.CanAnswer(answer), () =>
            {
                _rival.Answer(answer);
                if ((letter.Topic, answer) is (RivalTopic.Wants, RivalAnswer.Defy or RivalAnswer.Pay))
                    LeadTo(letter.CountryKey);
                else
                    Close();
            });
    }

    protected override void ComposeCard()
    {
        LeaderHead.Compose(
            Card,
            _writer,
            Home,
            CountryFacts.PeoplesLeader,
            LeaderHead.Title(_writer, Home, ContentFacts.LeaderName.Of(CountryFacts.PeoplesLeader)),
            _writer.Show(ContentFacts.LeaderNickname.Of(CountryFacts.PeoplesLeader), new Label { Style = Text.Body, Colour = Theme.Pale }));
        Card.View.Height = 240;
        (Card.Anchors, Card.Offset) = (Anchors.Bottom, new Vector2(0, BelowCard));
        Card.Add(_writer);
        Card.More.Add(_outcomeText);
        Card.More.Add(_answers);
        _answers.Add(ContinueButton);
        ContinueButton.OnClick += Close;
    }

    private void Show(string homeKey, string title, string? words, string? outcome, bool isAnswered)
    {
        _writer.Init(_world.Countries.GetCountryGameData(homeKey)!);
        (Card.TitleText.Text, Card.SentenceText.Text) = (title, $"“{words}”");
        (_outcomeText.Text, _outcomeText.Colour, _outcomeText.Active) = (outcome ?? "", Theme.Pale, outcome is not null);
        ContinueButton.Active = isAnswered;
        foreach (var old in Answers.ToArray())
            old.Destroy();
    }

    private void Offer((string Words, string Effect) answer, double price, bool canAnswer, Action act)
    {
        var button = new Button
        {
            Look = ButtonLook.Answer with { Height = 70 },
            Caption = answer.Words,
            Note = answer.Effect + (price > _world.Me.Balance ? Text.Dot + _world.Say(Terms.YouHaveMoney, Money.Write(Math.Max(_world.Me.Balance, 0))) : ""),
            NoteLines = 2,
            Interactable = canAnswer,
        };
        button.OnClick += act;
        _answers.Add(button);
    }

    /// <summary>He wants to see what he has bet on, or promised to take.</summary>
    private void LeadTo(string countryKey)
    {
        Close();
        _screens.CloseScreen<DailyRewardsScreen>();
        if (_world.Countries.GetCountryGameData(countryKey) is { } country)
            _guide.LeadTo(country).Forget();
    }
}
