using Client.Map.Input;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Widgets;
using Foundation.Time;
using Game.Diplomacy;

namespace Client.Hud;

/// <summary>Brings what rulers write who go for the same countries. They ask for no answer; a click leads to whoever has written.</summary>
public sealed class RivalLetters : LetterNotices
{
    /// <summary>Seconds for which a letter is seen.</summary>
    private const double LetterLifetime = 40;

    private IRivals _rivals = null!;
    private CountryGuide _guide = null!;
    private RivalLetter? _last;

    public void Construct(IRivals rivals, CountryGuide guide) => (_rivals, _guide) = (rivals, guide);

    protected override void SubscribeToEvents() => _rivals.OnLetter += Bring;

    protected override void UnsubscribeFromEvents() => _rivals.OnLetter -= Bring;

    private void Bring(RivalLetter letter)
    {
        if (PlayerFacts.Leader.Read(World, letter.Rival) is not { } leader || PlayerFacts.Home.Read(World, letter.Rival) is not { } home)
            return;

        var taken = letter.CountryKey.Length > 0 ? World.Texts.GetCountryNameInText(letter.CountryKey) : null;
        var text = World.Say(World.Repertoire.Draw(Terms.Rival + letter.Mood.ToString().ToLowerInvariant()), taken ?? Figures.Whole(letter.Countries));
        var name = CountryFacts.Name.Read(World, home);
        var card = Compose(leader, name);
        var threat = taken != null ? World.Say(Terms.RivalComesBack, taken, CountryFacts.NameInText.Read(World, home)) : null;
        card.AboutText.Text = threat != null ? $"{text}\n{threat}"
            : letter.Relation == 0 ? text
            : $"{text}\n{World.Say(Terms.Relation)} {Figures.Signed(letter.Relation)}";
        card.Gist = new Label { Style = Text.Small, Text = threat ?? name + Text.Dot + text };

        // Whoever has beaten him has earned his last words. And whoever has robbed him has to know that he will come.
        if (letter.Mood is RivalMood.Falls or RivalMood.Swears)
            card.Weight = NoticeWeight.Heavy;

        // One takes the place of the one before, or they would fill the edge.
        _last = letter;
        card.Visit(Owner, LetterLifetime, () => _guide.LeadTo(home).Forget(), () => letter != _last).Forget();
    }
}
