using System.Numerics;
using System.Runtime.InteropServices;
using Foundation.Values;
using Geography;

namespace Client.Map.Layers;

/// <summary>
/// A colour for each faith, out of a few calm ones, as an atlas prints them. Those that meet, or lie side by side in view, differ clearly;
/// small ones at two ends of the world may share one. Only the player's faith has the colour of its ruler, which no other comes near to.
/// </summary>
internal sealed class FaithColours
{
    /// <summary>No two have the same hue, or the deep one could be taken for the pale one's stronghold.</summary>
    private static readonly List<SeenColour> Atlas =
    [
        new("#CD6751"), new("#F89F5C"), new("#EBDA73"), new("#8CB051"), new("#7DDFAB"), new("#249B86"), new("#57C4E6"), new("#4B83D3"),
        new("#A69BF6"), new("#A964B4"), new("#F793BF"),
    ];

    /// <summary>From this distance on, two colours differ as clearly as any.</summary>
    private const float Different = 0.25f;

    /// <summary>Nearer colours are left out, as they resemble that of the player.</summary>
    private const float LikePlayer = 0.1f;

    /// <summary>What it costs to leave the colour of the ruler, and the one that the faith had before.</summary>
    private const float PriceOfDistance = 0.2f;
    private const float PriceOfChange = 0.1f;

    private readonly List<SeenColour> _atlas;
    private readonly Dictionary<MapCountry, (FaithLands Faith, SeenColour Colour)> _colours = [];

    /// <param name="before">What the player has seen so far: colours change only where they have to.</param>
    public FaithColours(IEnumerable<FaithLands> faiths, FaithColours? before = null)
    {
        var all = faiths.OrderByDescending(static faith => faith.IsPlayer).ThenByDescending(static faith => faith.Area).ToList();
        var player = all.Find(static faith => faith.IsPlayer)?.Ruler.ToEye() ?? default;
        _atlas = Atlas.FindAll(colour => Vector3.Distance(colour.Place, player) > LikePlayer);

        var shown = all.FindAll(static faith => faith.Lands.Count > 0);

        // Later faiths may leave a better colour to earlier ones. Those that nobody sees yet take what is left.
        foreach (var faith in (FaithLands[])[.. shown, .. shown, .. shown, .. all.Except(shown)])
            _colours[faith.Home] = (faith, faith.IsPlayer ? new SeenColour(faith.Ruler) : FindBest(faith, before?.Of(faith.Home)));
    }

    /// <param name="home">Where the faith comes from.</param>
    public Colour? Of(MapCountry home) => _colours.TryGetValue(home, out var found) ? found.Colour.Colour : null;

    /// <summary>Gives faiths that are named side by side different colours. The larger ones, and all others, keep theirs.</summary>
    /// <param name="homes">Where they come from: fewer than there are colours.</param>
    /// <returns>Whether any has changed.</returns>
    public bool TellApart(IEnumerable<MapCountry> homes)
    {
        var named = homes.Where(_colours.ContainsKey).Select(home => _colours[home].Faith)
            .OrderByDescending(static faith => faith.IsPlayer).ThenByDescending(static faith => faith.Area).ToList();
        var twins = named.Where((faith, i) => named.FindIndex(other => Of(other.Home) == Of(faith.Home)) < i).ToList();
        foreach (var faith in twins)
            _colours[faith.Home] = (faith, FindBest(faith, before: null, [.. named.Select(other => Of(other.Home))]));

        return twins.Count > 0;
    }

    /// <param name="taken">Colours that it can't have.</param>
    private SeenColour FindBest(FaithLands faith, Colour? before, params HashSet<Colour?> taken)
    {
        // There are many faiths, but few colours.
        var others = new Dictionary<SeenColour, float>();
        foreach (var (other, colour) in _colours.Values)
            if (other != faith)
                CollectionsMarshal.GetValueRefOrAddDefault(others, colour, out _) += faith.ClosenessTo(other);

        var ruler = faith.Ruler.ToEye();
        return _atlas.Where(colour => !taken.Contains(colour.Colour)).MinBy(Cost)!;

        float Cost(SeenColour colour)
        {
            var cost = Vector3.Distance(colour.Place, ruler) * PriceOfDistance + (colour.Colour == before ? 0 : PriceOfChange);
            foreach (var (other, closeness) in others)
                cost += closeness * MathF.Pow(Math.Max(1 - Vector3.Distance(colour.Place, other.Place) / Different, 0), 2);

            return cost;
        }
    }

    /// <summary>A colour with its place among those that the eye sees, which takes long to find.</summary>
    private sealed class SeenColour(Colour colour)
    {
        public SeenColour(string hex)
            : this(Colour.Parse(hex))
        {
        }

        public Colour Colour => colour;

        public Vector3 Place { get; } = colour.ToEye();
    }
}

/// <summary>A faith on the map.</summary>
/// <param name="Home">Where it comes from.</param>
/// <param name="Lands">Where the player sees it.</param>
internal sealed record FaithLands(MapCountry Home, Colour Ruler, bool IsPlayer, IReadOnlyCollection<MapCountry> Lands)
{
    /// <summary>Square units of the map. Such lands are seen from everywhere, and stand side by side in the legend.</summary>
    private const float Large = 250;

    /// <summary>How close two large ones are at the two ends of the world.</summary>
    private const float LargeApart = 0.6f;

    private readonly Dictionary<MapCountry, float> _closeness = [];

    public float Area { get; } = Lands.Sum(static land => land.MainRegion.Area);

    /// <returns>1 for those that meet, and less the more of their own size lies between them; more for two large ones.</returns>
    public float ClosenessTo(FaithLands faith)
    {
        // Each pair is compared several times.
        ref var closeness = ref CollectionsMarshal.GetValueRefOrAddDefault(_closeness, faith.Home, out var isKnown);
        return isKnown ? closeness : closeness = FindClosenessTo(faith);
    }

    private float FindClosenessTo(FaithLands faith)
    {
        var closest = 0f;
        foreach (var land in Lands)
        {
            foreach (var other in faith.Lands)
            {
                var away = land == other || land.Neighbours.Contains(other) ? 0
                    : Vector2.Distance(land.Center, other.Center) / (RadiusOf(land) + RadiusOf(other));
                closest = Math.Max(closest, 1 / (1 + away * away));
            }
        }

        return closest + Math.Min(Area / Large, 1) * Math.Min(faith.Area / Large, 1) * LargeApart;

        static float RadiusOf(MapCountry land) => MathF.Sqrt(land.MainRegion.Area) / 2;
    }
}
