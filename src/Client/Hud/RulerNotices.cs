using Client.Map.Input;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Foundation.Time;
using Game.Diplomacy;
using Game.World.Countries;
using Game.World.Records;

namespace Client.Hud;

/// <summary>
/// Brings the letters of all rulers who aren't the player's rival, and what one of them says for the whole world. Where others need the room, letters lie
/// only in the player's office.
/// </summary>
public sealed class RulerNotices : LetterNotices
{
    /// <summary>Whoever sees a letter for the first time has so long for it at least.</summary>
    private const double LeastSecondsToAnswer = 45;

    private RulerLetters _letters = null!;
    private RulerMemory _memory = null!;
    private CountryGuide _guide = null!;

    public void Construct(RulerLetters letters, RulerMemory memory, CountryGuide guide) => (_letters, _memory, _guide) = (letters, memory, guide);

    protected override void SubscribeToEvents()
    {
        _letters.OnLetter += Bring;
        _memory.OnWord += Bring;
    }

    protected override void UnsubscribeFromEvents()
    {
        _letters.OnLetter -= Bring;
        _memory.OnWord -= Bring;
    }

    /// <summary>A letter may have waited for the player to come back.</summary>
    protected override void WhenStarted()
    {
        if (_letters.Letter is { } waiting)
            Bring(waiting);
    }

    private void Bring(RulerWord word)
    {
        if (word.IsForWorld && World.Countries.GetCountryGameData(word.Ruler.BaseCountryKey) is { } home)
            Show(word, home);
    }

    private void Show(RulerWord word, IGameCountryData home)
    {
        var card = Compose(CountryFacts.PeoplesLeader.Read(World, home), CountryFacts.Name.Read(World, home));
        var words = RulerFacts.Say(World, word.Line, word.CountryKey);
        card.AboutText.Text = $"“{words}”";
        (card.Weight, card.Gist) = (NoticeWeight.Heavy, BeginningOf(card, words));
        card.Visit(Owner, SecondsToRead, () => _guide.LeadTo(home).Forget()).Forget();
    }

    private void Bring(RulerLetterData letter)
    {
        if (RulerFacts.Leader.Read(World, letter) is not { } leader || RulerFacts.Home.Read(World, letter) is not { } home)
            return;

        var card = Compose(leader, CountryFacts.Name.Read(World, home), RulerFacts.Describe(World, letter));
        card.Weight = NoticeWeight.Light;
        card.OnClick += () => Screens.ShowRulerLetterScreen(letter);
        LetRead(card);
        Owner.Add(card);
        card.Stay(double.PositiveInfinity, () =>
        {
            // It waits for room, and would come back too late.
            if (letter != _letters.Letter || (!card.Active && SecondsLeft() < LeastSecondsToAnswer))
                return true;

            card.AboutText.Text = World.Say(Terms.RulerAnswerWithin, Figures.Countdown(Math.Ceiling(SecondsLeft())));
            return false;
        }).Forget();

        double SecondsLeft() => letter.EndsAt - World.World!.TotalTime;
    }
}
