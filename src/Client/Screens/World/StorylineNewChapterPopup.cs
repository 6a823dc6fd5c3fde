using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Services;
using Game.Events.Story;
using Game.Texts;

namespace Client.Screens.World;

/// <summary>A chapter of history: its years, and what they bring to the player.</summary>
public sealed partial class StorylineNewChapterPopup : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private readonly PopUpCard _card = new();
    private readonly Image _sign = new() { Tint = Theme.Gold };
    private readonly Label _yearsText = new() { Style = Text.Body, Colour = Theme.Gold, Margin = new Edges(0, 12, 0, 0) };
    private readonly Image _benefitIcon = new() { Width = 44, Height = 44, Tint = Theme.Good };
    private readonly Label _benefitName = new() { Style = Text.Section };
    private readonly Label _benefitText = new() { Style = Text.Muted, Colour = Theme.Pale, Lines = 0 };
    private readonly Box _benefit;
    [Service] private WorldSources _world;

    public StorylineNewChapterPopup() => _benefit = new Box
    {
        Style = BoxStyles.Row,
        Padding = new Edges(20, 16),
        Margin = new Edges(0, 12, 0, 0),
        Children =
        [
            new Row { Gap = 18, Children = [_benefitIcon, new Column { Grow = 1, Gap = 3, Children = [_benefitName, _benefitText] }] },
        ],
    };

    protected override bool HoldsTime => true;

    public void Init(StorylineChapterData chapter)
    {
        _sign.Picture = chapter.Icon;
        _card.TitleText.Text = _world.Texts.GetPhaseName(chapter.Key) ?? "";
        _card.SentenceText.Text = _world.Texts.GetPhaseDescription(chapter.Key) ?? "";
        _yearsText.Text =
            _world.Say(Terms.FromTo, _world.Texts.GetShortDate(chapter.StartTime), _world.Texts.GetShortDate(chapter.EndTime));

        _benefit.Active = chapter.Benefit != null;
        if (chapter.Benefit is not { } benefit)
            return;

        _benefitIcon.Picture = benefit.Icon;
        _benefitName.Text = _world.Texts.GetBenefitName(benefit.Key) ?? benefit.Name;
        _benefitText.Text = _world.Texts.GetBenefitDescription(benefit.Key) ?? benefit.Description;
    }

    protected override Widget Compose()
    {
        (AnswerButton.Term, AnswerButton.Look) = (Terms.Continue, ButtonLook.BestAnswer);
        LeaderHead.Compose(_card, _world, _sign);
        _card.More.Add(_yearsText);
        _card.More.Add(_benefit);
        _card.Answers = [AnswerButton];
        return _card;
    }
}

/// <summary>Opens each new chapter, and the current one at the start of a game.</summary>
public sealed partial class StorylineNewChapterHandler : Opener<string>
{
    [Service] private IStorylineService _story;
    [Service] private IGameplayPopUpsManager _popUps;

    protected override void WhenCreated() => _story.OnChapterChanged += Announce;

    protected override void WhenDestroyed() => _story.OnChapterChanged -= Announce;

    /// <summary>Later it stands below the date, as always.</summary>
    protected override bool IsNews(string chapter, double days) => days <= LongestNews && chapter == _story.GetCurrentChapterKey();

    protected override void Open(IReadOnlyList<string> news) => _popUps.ShowStorylineNewChapterPopup(_story.GetCurrentChapter()!);

    private void Announce(string? before, string chapter) => Tell(chapter);
}
