using Client.Map.Input;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Time;
using Game.Diplomacy;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Hud;

/// <summary>
/// Brings the letters of the player's rival, and keeps a bet with him before the player's eyes. What wants no answer goes when it has been read.
/// </summary>
public sealed class ArchRivalLetters : LetterNotices
{
    private ArchRival _rival = null!;
    private CountryGuide _guide = null!;
    private RivalLetterData? _last;
    private bool _showsBet;

    public void Construct(ArchRival rival, CountryGuide guide) => (_rival, _guide) = (rival, guide);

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
        if (!_showsBet && _rival is { Bet: not null, Player: { } player } && World.Countries.GetCountryGameData(player.BaseCountryKey) is { } home)
            ShowBet(home).Forget();
    }

    /// <summary>As long as it runs, the player sees what he has bet on, and how much time is left.</summary>
    private async Task ShowBet(IGameCountryData home)
    {
        _showsBet = true;
        var card = Compose(CountryFacts.PeoplesLeader.Read(World, home), World.Say(Terms.ArchRivalBet));

        // The stake alone would be too long for one line.
        card.Gist = card.TitleText;
        card.OnClick += () =>
        {
            if (_rival.Bet is { } bet && World.Countries.GetCountryGameData(bet.CountryKey) is { } country)
                _guide.LeadTo(country).Forget();
        };
        Owner.Add(card);
        await card.Stay(double.PositiveInfinity, () =>
        {
            if (_rival.Bet is not { } bet)
                return true;

            (card.TitleText.Text, card.AboutText.Text) = ArchRivalFacts.Describe(World, bet);
            return false;
        });
        _showsBet = false;
    }

    private void Bring(RivalLetterData letter)
    {
        if (!ArchRivalFacts.EndsQuietly(letter))
            Show(letter).Forget();
    }

    private async Task Show(RivalLetterData letter)
    {
        if (ArchRivalFacts.Leader.Read(World, letter) is not { } leader || ArchRivalFacts.Home.Read(World, letter) is not { } home)
            return;

        // One letter takes the place of the one before, or they would fill the edge.
        _last = letter;
        var isEnd = ArchRivalFacts.IsEnd(letter);
        var card = Compose(leader, World.Say(Terms.ArchRivalSign));
        var isRead = false;
        card.OnClick += () =>
        {
            // What waits for an answer can be read again.
            isRead = letter != _rival.Letter;
            if (isEnd || !isRead)
                Screens.ShowRivalLetterScreen(letter);
            else
                _guide.LeadTo(World.Countries.GetCountryGameData(letter.CountryKey) ?? home).Forget();
        };
        if (isEnd || letter == _rival.Letter)
            LetRead(card);

        Owner.Add(card);
        if (letter == _rival.Letter)
        {
            (card.Weight, card.Gist) = (NoticeWeight.Heavy, new Label { Style = Text.Strong });
            await Frames.Until(
                () =>
                {
                    card.AboutText.Text = ArchRivalFacts.Describe(World, letter, Math.Ceiling(letter.EndsAt - World.World!.TotalTime));
                    card.Gist.Text = card.CaptionText.Text + Text.Dot + card.AboutText.Text;
                    return letter != _rival.Letter;
                },
                Owner.WhileAlive);
        }

        // His last letter shall come while the player still enjoys his victory.
        card.Weight = isEnd ? NoticeWeight.Heavy : NoticeWeight.Usual;

        // What has been answered is done with. All else tells what has happened.
        var isAnswered = ArchRival.AnswersTo(letter) is not [];
        if (!isAnswered)
        {
            var words = isEnd ? ArchRivalFacts.Describe(World, letter, 0) : ArchRivalFacts.Words.Read(World, letter);
            card.Gist = BeginningOf(card, words ?? "");
            card.AboutText.Text = string.Join('\n', new[] { words, ArchRivalFacts.Outcome.Read(World, letter) }.OfType<string>());
        }

        await card.Stay(SecondsToRead, () => isAnswered || isRead || letter != _last);
    }
}
