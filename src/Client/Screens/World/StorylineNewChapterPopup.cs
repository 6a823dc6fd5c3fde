using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Services;
using Game.Events.Story;
using Game.Session;
using Game.Texts;

namespace Client.Screens.World;

/// <summary>A chapter of history: its years, and what they bring to the player.</summary>
public sealed partial class StorylineNewChapterPopup : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    /// <summary>Days of the calendar after which a chapter isn't new any more.</summary>
    private const double NewFor = 30;

    private readonly PopUpCard _card = new();
    private readonly Image _sign = new() { Tint = Theme.Gold };
    private readonly Label _yearsText = new() { Style = Text.Body, Colour = Theme.Pale, Margin = new Edges(0, 12, 0, 0) };
    private readonly Image _benefitIcon = new() { Width = 44, Height = 44, Tint = Theme.Good };
    private readonly Label _benefitName = new() { Style = Text.Section };
    private readonly Label _benefitText = new() { Style = Text.Muted, Colour = Theme.Pale, Lines = 0 };
    private readonly Box _benefit;
    [Service] private IGameDateService _date;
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
        var (start, end) = (_world.Texts.GetShortDate(chapter.StartTime), _world.Texts.GetShortDate(chapter.EndTime));
        _yearsText.Text = (_date.GetCurrentDate() - chapter.StartTime).TotalDays > NewFor
            ? _world.Say(Terms.GoesOnUntil, end)
            : _world.Say(Terms.FromTo, start, end);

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

/// <summary>
/// Opens each new chapter. At the start of an evening, the current one welcomes the player: only the present of the day and lessons come
/// before it, so that it doesn't interrupt him later.
/// </summary>
public sealed partial class StorylineNewChapterHandler : Opener<string>
{
    [Service] private IStorylineService _story;
    [Service] private IGameplayPopUpsManager _popUps;
    private bool _isWelcome;

    protected override void WhenCreated() => _story.OnChapterChanged += Announce;

    protected override void WhenDestroyed() => _story.OnChapterChanged -= Announce;

    protected override bool IsUrgent => _isWelcome;

    protected override bool HasDate => true;

    /// <summary>Later it stands below the date, as always.</summary>
    protected override bool IsNews(string chapter, double days) => days <= LongestNews && chapter == _story.GetCurrentChapterKey();

    protected override void Open(IReadOnlyList<string> news) => _popUps.ShowStorylineNewChapterPopup(_story.GetCurrentChapter()!);

    private void Announce(string? before, string chapter)
    {
        _isWelcome = before is null;
        Tell(chapter);
    }
}
