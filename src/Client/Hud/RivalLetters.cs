using Client.Map.Input;
using Client.Views;
using Client.Views.Facts;
using Foundation.Randoms;
using Foundation.Time;
using Game.Diplomacy;

namespace Client.Hud;

/// <summary>Brings what rulers write who go for the same countries. They ask for no answer; a click leads to whoever has written.</summary>
public sealed class RivalLetters : LetterNotices
{
    /// <summary>Seconds for which a letter is seen.</summary>
    private const double LetterLifetime = 40;

    private static readonly string[] Rising = Letters("rises", 8);
    private static readonly string[] Growing = Letters("grows", 6);
    private static readonly string[] Pressing = Letters("presses", 7);
    private static readonly string[] Falling = Letters("falls", 5);

    private readonly HashSet<string> _read = [];
    private IRivals _rivals = null!;
    private CountryGuide _guide = null!;
    private IRandomSource _random = null!;
    private RivalLetter? _last;

    public void Construct(IRivals rivals, CountryGuide guide, IRandomSource random) => (_rivals, _guide, _random) = (rivals, guide, random);

    protected override void SubscribeToEvents() => _rivals.OnLetter += Bring;

    protected override void UnsubscribeFromEvents() => _rivals.OnLetter -= Bring;

    private static string[] Letters(string mood, int count) => [.. Enumerable.Range(1, count).Select(number => $"RIVAL/{mood}_{number}")];

    private void Bring(RivalLetter letter) => Show(letter).Forget();

    private async Task Show(RivalLetter letter)
    {
        if (PlayerFacts.Leader.Read(World, letter.Rival) is not { } leader || PlayerFacts.Home.Read(World, letter.Rival) is not { } home)
            return;

        var text = World.Say(Choose(letter.Mood), Figures.Whole(letter.Countries));
        var card = Bring(leader, CountryFacts.Name.Read(World, home));
        card.AboutText.Text = letter.Relation == 0 ? text : $"{text}\n{World.Say(Terms.Relation)} {Figures.Signed(letter.Relation)}";

        // One takes the place of the one before, or they would fill the edge.
        _last = letter;
        var isRead = false;
        card.OnClick += () =>
        {
            isRead = true;
            _guide.LeadTo(home).Forget();
        };
        await Frames.Until(() => isRead || letter != _last || card.SecondsSeen >= LetterLifetime, Owner.WhileAlive);
        Leave(card);
    }

    /// <summary>None twice before all have been read.</summary>
    private string Choose(RivalMood mood)
    {
        var letters = mood switch { RivalMood.Rises => Rising, RivalMood.Grows => Growing, RivalMood.Presses => Pressing, _ => Falling };
        if (letters.All(_read.Contains))
            _read.ExceptWith(letters);

        var letter = _random.RandomItem(letters.Where(letter => !_read.Contains(letter)).ToList());
        _read.Add(letter);
        return letter;
    }
}
