using Foundation.Randoms;
using Game.Texts;
using Game.World;

namespace Game.Events;

/// <summary>
/// Picks one of several texts for the same thing: letters, news, what people say. None is repeated while there is an unread one, in the
/// whole game and after a load.
/// </summary>
/// <remarks>To add a variant, add a text: "WAR/decided_27" after "WAR/decided_26". The first one may be without a number.</remarks>
public sealed class TextVariants
{
    /// <summary>Seconds of game time after which a variant may be used again.</summary>
    private const double TimeToForget = 7200;

    /// <summary>Things whose chosen variant is remembered.</summary>
    private const int MostKept = 500;

    private readonly Dictionary<string, string[]> _ways = [];
    private readonly OrderedDictionary<(object About, string Name), string> _kept = [];
    private IWorldDataManager _world = null!;
    private ILocalizationService _texts = null!;
    private RandomSource _random = null!;
    private double _last;

    public void Construct(IWorldDataManager world, ILocalizationService texts, IRandomSource random) =>
        (_world, _texts, _random) = (world, texts, new RandomSource(random.Seed));

    private double Now => _world.GetCurrentWorldData()!.TotalTime;

    private Dictionary<string, double> Said => _world.GetCurrentWorldData()!.Said;

    /// <summary>The terms of all ways to say it.</summary>
    private IReadOnlyList<string> WaysOf(string name)
    {
        if (!_ways.TryGetValue(name, out var ways))
        {
            var first = _texts.GetLocalization(name) is null ? name + "_1" : name;
            _ways[name] = ways =
            [
                first,
                .. Enumerable.Range(2, int.MaxValue - 2)
                    .Select(number => $"{name}_{number}")
                    .TakeWhile(way => _texts.GetLocalization(way) is not null),
            ];
        }

        return ways;
    }

    /// <summary>Whether there is a variant that the player hasn't read lately.</summary>
    public bool HasNew(string name) => WaysOf(name).Any(way => Now - TimeOf(way) > TimeToForget);

    /// <returns>The term of an unread variant, or else of the one that was read longest ago.</returns>
    public string Draw(string name) => Draw(WaysOf(name));

    /// <inheritdoc cref="Draw(string)"/>
    /// <param name="ways">The variants, each with a unique name.</param>
    public string Draw(IEnumerable<string> ways)
    {
        var way = _random.Shuffle(ways).MinBy(TimeOf)!;

        // Texts that are read at the same moment still need an order.
        Said[way] = _last = Math.Max(Now, Math.BitIncrement(_last));
        return way;
    }

    /// <param name="about">The subject: a battle, a piece of news. It always gets the same variant.</param>
    public string Draw(string name, object about)
    {
        if (_kept.TryGetValue((about, name), out var way))
            return way;

        if (_kept.Count == MostKept)
            _kept.RemoveAt(0);

        return _kept[(about, name)] = Draw(name);
    }

    /// <summary>For jokes: null instead of a repetition.</summary>
    /// <param name="about">Null where it is told only once.</param>
    /// <returns>None where the player has read all of them lately.</returns>
    public string? DrawNew(string name, object? about = null) =>
        about is not null && _kept.TryGetValue((about, name), out var way) ? way
        : !HasNew(name) ? null
        : about is null ? Draw(name)
        : Draw(name, about);

    private double TimeOf(string way) => Said.GetValueOrDefault(way, double.NegativeInfinity);
}
