using Client.Shell;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Game.Configuration.Keys;
using Game.Events.Story;
using Game.Texts;
using Game.World.Countries;
using Game.World.Effects;

namespace Client.Screens.World;

/// <summary>A chapter of history: its years, and what they bring to the player.</summary>
public sealed class StorylineNewChapterPopup : AsyncSingleButtonPopUp, IInputCanClosedUI
{
    private readonly PopUpCard _card = new();
    private readonly Image _sign = new() { Tint = Theme.Gold };
    private readonly Label _yearsText = new() { Style = Text.Body, Colour = Theme.Gold, Margin = new Edges(0, 12, 0, 0) };
    private readonly Image _benefitIcon = new() { Width = 44, Height = 44, Tint = Theme.Good };
    private readonly Label _benefitName = new() { Style = Text.Section };
    private readonly Label _benefitText = new() { Style = Text.Muted, Colour = Theme.Pale, Lines = 0 };
    private readonly Label _adviceText = new() { Style = Text.Strong, Colour = Theme.Gold, Lines = 0, Margin = new Edges(0, 12, 0, 0) };
    private readonly Box _benefit;
    private WorldSources _world = null!;
    private IGameplayScreensManager _screens = null!;
    private (IGameCountryData Country, CountryTab Tab)? _way;

    public StorylineNewChapterPopup() => _benefit = new Box
    {
        Style = BoxStyles.Row,
        Padding = new Edges(20, 16),
        Margin = new Edges(0, 12, 0, 0),
        Children = [new Row { Gap = 18, Children = [_benefitIcon, new Column { Grow = 1, Gap = 3, Children = [_benefitName, _benefitText] }] }],
    };

    /// <summary>Leads to where the player can make the most of it.</summary>
    public Button WayButton { get; } = new() { Look = ButtonLook.BestAnswer };

    protected override bool HoldsTime => true;

    public void Construct(WorldSources world, IGameplayScreensManager screens) => (_world, _screens) = (world, screens);

    public void Init(StorylineChapterData chapter)
    {
        _sign.Picture = chapter.Icon;
        _card.TitleText.Text = _world.Texts.GetPhaseName(chapter.Key) ?? "";
        _card.SentenceText.Text = _world.Texts.GetPhaseDescription(chapter.Key) ?? "";
        _yearsText.Text = _world.Say(Terms.FromTo, _world.Texts.GetShortDate(chapter.StartTime), _world.Texts.GetShortDate(chapter.EndTime));

        _adviceText.Text = _world.Texts.GetPhaseAdvice(chapter.Key) ?? "";

        _way = FindWay(chapter);
        WayButton.Active = _way != null;
        AnswerButton.Look = _way == null ? ButtonLook.BestAnswer : ButtonLook.Answer;
        if (_way is var (country, tab))
            WayButton.Caption = country.Key == _world.Me.BaseCountryKey
                ? _world.Say(Terms.OpenTab, _world.Say(CountryHead.TermOf(tab)))
                : _world.Say(Terms.VisitCountry, CountryFacts.NameInText.Read(_world, country));

        _benefit.Active = chapter.Benefit != null;
        if (chapter.Benefit is not { } benefit)
            return;

        _benefitIcon.Picture = benefit.Icon;
        _benefitName.Text = _world.Texts.GetBenefitName(benefit.Key) ?? benefit.Name;
        _benefitText.Text = _world.Texts.GetBenefitDescription(benefit.Key) ?? benefit.Description;
    }

    protected override Widget Compose()
    {
        AnswerButton.Term = Terms.Continue;
        LeaderHead.Compose(_card, _world, _sign);
        _card.More.Add(_yearsText);
        _card.More.Add(_benefit);
        _card.More.Add(_adviceText);
        _card.Answers = [AnswerButton, WayButton];
        return _card;
    }

    protected override void WhenCreated()
    {
        base.WhenCreated();
        WayButton.OnClick += Go;
    }

    private void Go()
    {
        Answer(true);
        if (_way is var (country, tab))
            _screens.ShowCountryTab(country, tab);
    }

    /// <summary>What it changes first is what it is about.</summary>
    private (IGameCountryData Country, CountryTab Tab)? FindWay(StorylineChapterData chapter)
    {
        var tags = chapter.Benefit?.Effects.OfType<ModificatorsEffectData>().SelectMany(effect => effect.Modificators).FirstOrDefault()?.TagsSet;
        if (tags == null || _world.Countries.GetMyCountryGameData() is not { } home)
            return null;

        return tags.Contains(Tags.RelationPoints) ? PlayerFacts.FindNextAlly(_world, _world.Me) is var (friend, _) ? (friend, CountryTab.Diplomacy) : null
            : tags.Contains(Tags.Religion) ? (home, CountryTab.Influence)
            : tags.Contains(Tags.Trade) ? (home, CountryTab.Trade)
            : tags.Contains(Tags.Army) ? (home, CountryTab.Army)
            : tags.Contains(Tags.Production) || tags.Contains(Tags.Building) ? (home, CountryTab.Production)
            : null;
    }
}
