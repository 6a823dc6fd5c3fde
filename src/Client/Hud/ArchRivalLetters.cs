using Client.Map.Input;
using Client.Shell;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Motion;
using Engine.Objects;
using Foundation.Time;
using Foundation.Values;
using Game.Diplomacy;
using Game.Progress.Leaders;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Hud;

/// <summary>
/// Brings the letters of the player's rival among the notices beside the map. One that wants an answer waits there for as long as its writer does,
/// the others go when they have been read.
/// </summary>
public sealed class ArchRivalLetters : BaseManagerWithEvents
{
    /// <summary>For which a letter is seen that wants no answer, while the game runs. A faster game makes nobody read faster.</summary>
    private const double SecondsToRead = 25;

    private ArchRival _rival = null!;
    private IGameplayScreensManager _screens = null!;
    private CountryGuide _guide = null!;
    private WorldSources _world = null!;
    private Tweens _tweens = null!;
    private Clock _clock = null!;
    private TimeToAnswer _timeToAnswer = null!;
    private RivalLetterData? _last;
    private bool _showsBet;

    public void Construct(ArchRival rival, IGameplayScreensManager screens, CountryGuide guide, WorldSources world, Tweens tweens, Clock clock, TimeToAnswer timeToAnswer) =>
        (_rival, _screens, _guide, _world, _tweens, _clock, _timeToAnswer) = (rival, screens, guide, world, tweens, clock, timeToAnswer);

    protected override void SubscribeToEvents()
    {
        _rival.OnLetter += Bring;
        _rival.OnChanged += FollowBet;
    }

    protected override void UnsubscribeFromEvents()
    {
        _rival.OnLetter -= Bring;
        _rival.OnChanged -= FollowBet;
    }

    /// <summary>A letter may have waited for the player to come back.</summary>
    protected override void WhenStarted()
    {
        if (_rival.Letter is { } waiting)
            Bring(waiting);

        FollowBet();
    }

    private void FollowBet()
    {
        if (!_showsBet && _rival is { Bet: not null, Player: { } player } && _world.Countries.GetCountryGameData(player.BaseCountryKey) is { } home)
            ShowBet(home).Forget();
    }

    /// <summary>As long as it runs, the player sees what he has bet on, and how much time is left.</summary>
    private async Task ShowBet(IGameCountryData home)
    {
        _showsBet = true;
        var card = ComposeCard(CountryFacts.PeoplesLeader.Read(_world, home));
        card.CaptionText.Term = Terms.ArchRivalBet;
        card.OnClick += () =>
        {
            if (_rival.Bet is { } bet && _world.Countries.GetCountryGameData(bet.CountryKey) is { } country)
                _guide.LeadTo(country).Forget();
        };
        Owner.Add(card);
        _timeToAnswer.Begin(card, _rival.Bet?.SecondsLeft ?? 0);
        while (_rival.Bet is { } bet)
        {
            (card.TitleText.Text, card.AboutText.Text) = ArchRivalFacts.Describe(_world, bet);
            await Frames.Next(Owner.WhileAlive);
        }

        _showsBet = false;
        _timeToAnswer.End(card);
        card.Leave(_tweens, static () => { });
    }

    private NoticeCard ComposeCard(ILeaderInfo? leader) => new()
    {
        IconImage = { Picture = leader is null ? null : ContentFacts.LeaderPortrait.Read(_world, leader), Tint = Colour.White, Width = 60, Height = 75, Radius = 6 },
        CaptionText = { Term = Terms.ArchRivalSign, Active = true },
        TitleText = { Text = leader is null ? "" : ContentFacts.LeaderName.Read(_world, leader) ?? "" },
        AboutText = { Lines = 8 },
    };

    private void Bring(RivalLetterData letter) => Show(letter).Forget();

    private async Task Show(RivalLetterData letter)
    {
        if (ArchRivalFacts.Leader.Read(_world, letter) is not { } leader || ArchRivalFacts.Home.Read(_world, letter) is not { } home)
            return;

        // One letter takes the place of the one before, or they would fill the edge.
        _last = letter;
        var isEnd = letter.Topic is RivalTopic.Beaten or RivalTopic.Befriended or RivalTopic.Freed;
        var card = ComposeCard(leader);
        var isRead = false;
        card.OnClick += () =>
        {
            // What waits for an answer can be read again.
            isRead = letter != _rival.Letter;
            if (isEnd || !isRead)
                _screens.ShowRivalLetterScreen(letter);
            else
                _guide.LeadTo(_world.Countries.GetCountryGameData(letter.CountryKey) ?? home).Forget();
        };
        Owner.Add(card);
        if (isEnd || letter == _rival.Letter)
        {
            card.NextButton.Term = Terms.ReadRivalLetter;
            card.NextButton.Active = true;
            card.NextButton.OnClick += card.Click;
        }

        if (letter == _rival.Letter)
        {
            card.Weight = NoticeWeight.Heavy;
            _timeToAnswer.Begin(card, letter.EndsAt - _world.World!.TotalTime);
        }

        while (letter == _rival.Letter)
        {
            card.AboutText.Text = ArchRivalFacts.Describe(_world, letter, Math.Ceiling(letter.EndsAt - _world.World!.TotalTime));
            await Frames.Next(Owner.WhileAlive);
        }

        _timeToAnswer.End(card);
        card.Weight = NoticeWeight.Usual;

        // What has been answered is done with. All else tells what has happened.
        if (ArchRival.AnswersTo(letter) is [])
        {
            var words = isEnd ? ArchRivalFacts.Describe(_world, letter, 0) : ArchRivalFacts.Words.Read(_world, letter);
            card.AboutText.Text = string.Join('\n', new[] { words, ArchRivalFacts.Outcome.Read(_world, letter) }.OfType<string>());
            var left = SecondsToRead;
            await Frames.Until(() => isRead || letter != _last || (left -= card.ActiveInHierarchy ? Math.Min(_clock.DeltaTime, _clock.UnscaledDeltaTime) : 0) <= 0, Owner.WhileAlive);
        }

        card.Leave(_tweens, static () => { });
    }
}
