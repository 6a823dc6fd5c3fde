using Client.Map.Input;
using Client.Views;
using Client.Views.Facts;
using Client.Widgets;
using Engine.Motion;
using Engine.Objects;
using Foundation.Randoms;
using Foundation.Time;
using Foundation.Values;
using Game.Diplomacy;

namespace Client.Hud;

/// <summary>Brings the letters of rivals among the notices beside the map. They ask for no answer; a click leads to whoever has written.</summary>
public sealed class RivalLetters : BaseManagerWithEvents
{
    /// <summary>Game time for which a letter is seen.</summary>
    private const double LetterLifetime = 40;

    private static readonly string[] Rising = Letters("rises", 8);
    private static readonly string[] Growing = Letters("grows", 6);
    private static readonly string[] Pressing = Letters("presses", 7);
    private static readonly string[] Falling = Letters("falls", 5);

    private readonly HashSet<string> _read = [];
    private IRivals _rivals = null!;
    private CountryGuide _guide = null!;
    private WorldSources _world = null!;
    private IRandomSource _random = null!;
    private Tweens _tweens = null!;

    public void Construct(IRivals rivals, CountryGuide guide, WorldSources world, IRandomSource random, Tweens tweens) =>
        (_rivals, _guide, _world, _random, _tweens) = (rivals, guide, world, random, tweens);

    protected override void SubscribeToEvents() => _rivals.OnLetter += Bring;

    protected override void UnsubscribeFromEvents() => _rivals.OnLetter -= Bring;

    private static string[] Letters(string mood, int count) => [.. Enumerable.Range(1, count).Select(number => $"RIVAL/{mood}_{number}")];

    private void Bring(RivalLetter letter) => Show(letter).Forget();

    private async Task Show(RivalLetter letter)
    {
        if (PlayerFacts.Leader.Read(_world, letter.Rival) is not { } leader || PlayerFacts.Home.Read(_world, letter.Rival) is not { } home)
            return;

        var text = _world.Say(Choose(letter.Mood), Figures.Whole(letter.Countries));
        var card = new NoticeCard
        {
            IconImage = { Picture = ContentFacts.LeaderPortrait.Read(_world, leader), Tint = Colour.White, Width = 60, Height = 75, Radius = 6 },
            TitleText = { Text = ContentFacts.LeaderName.Read(_world, leader) ?? "" },
            CaptionText = { Text = CountryFacts.Name.Read(_world, home) ?? "", Active = true },
            AboutText = { Text = letter.Relation == 0 ? text : $"{text}\n{_world.Say(Terms.Relation)} {Figures.Signed(letter.Relation)}", Lines = 5 },
        };
        var isRead = false;
        card.OnClick += () =>
        {
            isRead = true;
            _guide.LeadTo(home).Forget();
        };
        Owner.Add(card);
        await Frames.Until(() => isRead || card.SecondsSeen >= LetterLifetime, Owner.WhileAlive);
        card.Leave(_tweens, static () => { });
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
