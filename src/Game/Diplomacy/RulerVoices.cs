using Foundation.Randoms;
using Game.Events;
using Game.Progress.Leaders;
using Game.World.Records;

namespace Game.Diplomacy;

/// <summary>Why a ruler says a word in passing. Of several who would like to speak, the first one here does.</summary>
public enum RulerOccasion
{
    /// <summary>A friend of the player loses his home to somebody else.</summary>
    Falls,

    /// <summary>The player has lost a country, and his enemy is glad.</summary>
    Gloats,

    /// <summary>The player has freed his home.</summary>
    Freed,

    /// <summary>The player has beaten whoever was about to attack him.</summary>
    Saved,

    /// <summary>The player has attacked his friend.</summary>
    Minds,

    /// <summary>His army was on its way to the player when the two made peace.</summary>
    TurnsBack,

    /// <summary>The player has taken the country next to his.</summary>
    Fears,

    /// <summary>The player has taken his home.</summary>
    Beaten,

    /// <summary>He has attacked the player, and lost.</summary>
    Repelled,

    /// <summary>The player has attacked him, and lost.</summary>
    Withstood,

    /// <summary>The player has beaten the neighbour whom he can't stand.</summary>
    Cheers,

    /// <summary>The player has become an ally of that neighbour.</summary>
    Envies,

    // These come when they are due, and wait for nobody.

    /// <summary>He got what he wished for as an ally.</summary>
    Rejoices,

    /// <summary>He didn't, and forgives it once.</summary>
    Sulks,

    /// <summary>Nor the next time. He is no ally any more.</summary>
    Leaves,

    /// <summary>He pays back what the player has lent him.</summary>
    Repays,

    /// <summary>The player has kept his promise to spare him.</summary>
    Trusts,

    /// <summary>The player has taken the country that both were after.</summary>
    Shares,

    /// <summary>The player hasn't.</summary>
    Waited,

    /// <summary>The player has attacked somebody whom he had promised peace.</summary>
    Accuses,

    /// <summary>He sends the soldiers home whom the player has lent him.</summary>
    Returns,

    /// <summary>Nobody can or need take the country any more that both were after.</summary>
    Settled,

    /// <summary>The player holds a fifth of the world, and a great power says what comes of it.</summary>
    Notices,

    /// <summary>He holds a third.</summary>
    Warns,

    /// <summary>He holds half.</summary>
    Unites,
}

/// <summary>Lets each ruler speak as he is known. Each line is named by the temper, the subject and a number.</summary>
public sealed class RulerVoices
{
    private const string Category = "RULER/";

    /// <summary>Countries whose real wars people still mourn, or who could hardly be closer. Neither of them speaks ill of the other.</summary>
    private static readonly ILookup<string, string> Sorrows = (from pair in ((string, string)[])
    [
        ("afghanistan", "pakistan"), ("albania", "kosovo"), ("armenia", "azerbaijan"), ("armenia", "turkey"), ("bosnia_and_herzegovina", "croatia"),
        ("bosnia_and_herzegovina", "republic_of_serbia"), ("cambodia", "thailand"), ("china", "taiwan"), ("croatia", "republic_of_serbia"),
        ("cyprus", "turkey"), ("democratic_republic_of_the_congo", "rwanda"),
        ("eritrea", "ethiopia"), ("georgia", "russia"), ("germany", "israel"), ("germany", "poland"), ("india", "pakistan"), ("iran", "iraq"),
        ("iran", "israel"), ("iraq", "kuwait"), ("israel", "lebanon"), ("israel", "palestine"), ("israel", "syria"), ("kosovo", "republic_of_serbia"),
        ("morocco", "western_sahara"), ("north_korea", "south_korea"), ("russia", "ukraine"), ("saudi_arabia", "yemen"), ("south_sudan", "sudan"),
    ]
    from side in (IEnumerable<(string One, string Other)>)[pair, (pair.Item2, pair.Item1)]
    select side).ToLookup(side => side.One + "_country", side => side.Other + "_country");

    /// <summary>Where people live with war today, or in fear of it. Nobody abroad writes funny letters about what becomes of them.</summary>
    public static readonly IReadOnlySet<string> InSorrow = new HashSet<string>(((string[])
    [
        "afghanistan", "democratic_republic_of_the_congo", "israel", "lebanon", "myanmar", "palestine", "south_sudan", "sudan", "syria", "taiwan", "ukraine", "yemen",
    ]).Select(name => name + "_country"));

    private Repertoire _repertoire = null!;
    private ILeadersDataManager _leaders = null!;

    /// <summary>Who speaks, and how. A source of its own: the wars of the world mustn't depend on what was said.</summary>
    public IRandomSource Chance { get; private set; } = null!;

    public void Construct(Repertoire repertoire, ILeadersDataManager leaders, IRandomSource random) =>
        (_repertoire, _leaders, Chance) = (repertoire, leaders, new RandomSource(random.Seed));

    /// <summary>Whether no sorrow lies between two countries, so that their rulers may quarrel and joke.</summary>
    public static bool AreAtEase(string homeKey, string otherKey) => !Sorrows[homeKey].Contains(otherKey);

    /// <summary>Whether a letter of his may be about that country.</summary>
    public static bool CanJokeAbout(string homeKey, string countryKey) => AreAtEase(homeKey, countryKey) && (homeKey == countryKey || !InSorrow.Contains(countryKey));

    public static string SubjectOf(RulerOccasion occasion) => NameOf(occasion);

    public static string SubjectOf(RulerDeed deed) => "recalls_" + NameOf(deed);

    public static string SubjectOf(RulerTopic topic) => "asks_" + NameOf(topic);

    public static string SubjectOf(AllyWishKind wish) => "wishes_" + NameOf(wish);

    public static string SubjectOf(RulerTaste taste) => "likes_" + NameOf(taste);

    /// <summary>Whoever isn't known for anything still has a voice, and keeps it.</summary>
    public RivalTemper TemperOf(PlayerData ruler) => RivalTempers.Of(
        _leaders.GetLeaderInfo(ruler.Leader?.Key ?? "")?.Characteristic ?? "", last: null, new RandomSource(ruler.Key.Sum(static letter => letter)));

    /// <summary>Whether he has something to say about it that nobody has said lately.</summary>
    public bool HasNews(PlayerData ruler, string subject) => _repertoire.HasNew(NameOf(TemperOf(ruler), subject));

    /// <returns>The name of a line.</returns>
    public string Speak(PlayerData ruler, string subject) => _repertoire.Draw(NameOf(TemperOf(ruler), subject))[Category.Length..];

    /// <summary>What he says about himself. Asked again, he says the same.</summary>
    /// <returns>The name of a line.</returns>
    public string SpeakOf(PlayerData ruler, RulerTaste taste) =>
        _repertoire.WaysOf(NameOf(TemperOf(ruler), SubjectOf(taste))) is var ways ? ways[ruler.Key.Sum(static letter => letter) % ways.Count][Category.Length..] : "";

    private static string NameOf(RivalTemper temper, string subject) => $"{Category}{NameOf(temper)}_{subject}";

    private static string NameOf(Enum value) => value.ToString().ToLowerInvariant();
}
