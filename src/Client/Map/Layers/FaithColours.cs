using System.Numerics;
using Foundation.Values;
using Geography;

namespace Client.Map.Layers;

/// <summary>
/// A colour for the faith of each country, out of a few calm ones, as an atlas prints them: those that meet differ clearly, and far from
/// each other two may share one. A faith only changes its colour when it has met one that looks alike. That of the player has the colour
/// of its ruler, which no other comes near to.
/// </summary>
internal sealed class FaithColours
{
    /// <summary>No two have the same hue, or the deep one could be taken for the pale one's stronghold.</summary>
    private static readonly List<Colour> Atlas =
    [
        .. from hex in (string[])
        [
            "#CD6751", "#F89F5C", "#EBDA73", "#8CB051", "#7DDFAB", "#249B86", "#57C4E6", "#4B83D3", "#A69BF6", "#A964B4", "#F793BF",
        ]
        select Colour.Parse(hex),
    ];

    /// <summary>From this distance on, two colours differ as clearly as any.</summary>
    private const float Different = 0.25f;

    /// <summary>Nearer colours are left out, as they resemble that of the player.</summary>
    private const float LikePlayer = 0.1f;

    /// <summary>Square units of the map. Such lands are seen side by side from everywhere.</summary>
    private const float Large = 800;

    /// <summary>How close two large ones are at the two ends of the world.</summary>
    private const float LargeApart = 2;

    /// <summary>How much more it costs to have the colour of a neighbour than that of somebody near.</summary>
    private const float TouchCounts = 5;

    /// <summary>Units of the map.</summary>
    private const float Strait = 5;

    /// <summary>What it costs to leave a colour that the player knows. It costs 1 to have that of a neighbour.</summary>
    private const float PriceOfChange = 0.3f;

    /// <summary>Later faiths may leave a better colour to earlier ones.</summary>
    private const int Rounds = 5;

    private readonly MapCountry _home;
    private readonly List<Colour> _colours;
    private readonly List<List<float>> _likeness;
    private readonly float[,] _closeness;

    /// <summary>The number of the colour of each country's faith.</summary>
    private readonly Dictionary<MapCountry, int> _chosen = [];

    /// <param name="home">Of the player.</param>
    public FaithColours(WorldMap world, MapCountry home, Colour player)
    {
        _home = home;
        _colours = [.. Atlas.Where(colour => DistanceOf(colour, player) > LikePlayer), player];
        _likeness = _colours.ConvertAll(colour => _colours.ConvertAll(other =>
            MathF.Pow(Math.Max(1 - DistanceOf(colour, other) / Different, 0), 2)));

        var count = world.Countries.Count;
        var coasts = world.Countries.Select(FindCoasts).ToList();
        _closeness = new float[count, count];
        for (var i = 0; i < count; i++)
            for (var j = 0; j < i; j++)
                _closeness[i, j] = _closeness[j, i] = ClosenessOf(
                    world.Countries[i],
                    world.Countries[j],
                    coasts[i].Exists(coast => coasts[j].Exists(other => coast.Overlaps(other))));

        _chosen[home] = _colours.Count - 1;
        Choose(world.Countries.ToLookup(static country => country));
    }

    public Colour Player => _colours[^1];

    /// <param name="home">Where the faith comes from.</param>
    public Colour Of(MapCountry home) => _colours[_chosen[home]];

    /// <param name="lands">Where each faith is seen, by its home.</param>
    public void Choose(ILookup<MapCountry, MapCountry> lands)
    {
        var faiths = lands.Select(static faith => new Faith(faith.Key, [.. faith])).OrderByDescending(static faith => faith.Size).ToList();
        var contacts = faiths.ConvertAll(faith => faiths.ConvertAll(other => faith.Home == other.Home ? 0 : ContactOf(faith, other)));
        for (var round = 0; round < Rounds; round++)
            for (var i = 0; i < faiths.Count; i++)
                if (faiths[i].Home != _home)
                    _chosen[faiths[i].Home] = FindBest(i);

        int FindBest(int faith)
        {
            var costs = new float[_colours.Count - 1];
            if (_chosen.TryGetValue(faiths[faith].Home, out var before))
            {
                Array.Fill(costs, PriceOfChange);
                costs[before] = 0;
            }

            for (var other = 0; other < faiths.Count; other++)
                if (_chosen.TryGetValue(faiths[other].Home, out var taken))
                    for (var i = 0; i < costs.Length; i++)
                        costs[i] += contacts[faith][other] * _likeness[i][taken];

            return Array.IndexOf(costs, costs.Min());
        }

        float ContactOf(Faith one, Faith two)
        {
            var closeness = 0f;
            foreach (var land in one.Lands)
                foreach (var other in two.Lands)
                    closeness = Math.Max(closeness, land == other ? 1 : _closeness[land.Index, other.Index]);

            // Whatever else is near, those that touch must differ.
            return closeness + TouchCounts * MathF.Pow(closeness, 4) + Math.Min(one.Size, 1) * Math.Min(two.Size, 1) * LargeApart;
        }
    }

    private static float DistanceOf(Colour one, Colour other) => Vector3.Distance(one.ToEye(), other.ToEye());

    /// <returns>Its largest lands, with half a strait around them.</returns>
    private static List<MapRect> FindCoasts(MapCountry country) =>
    [
        .. from region in country.Regions.OrderByDescending(static region => region.Area).Take(3)
           let land = region.Bounds
           select new MapRect(land.Left - Strait / 2, land.Bottom - Strait / 2, land.Right + Strait / 2, land.Top + Strait / 2),
    ];

    /// <returns>1 for those that meet, and less the more of their own size lies between them.</returns>
    private static float ClosenessOf(MapCountry one, MapCountry other, bool faceEachOther)
    {
        var away = one.Neighbours.Contains(other) ? 0
            : Vector2.Distance(one.Center, other.Center) / (RadiusOf(one) + RadiusOf(other));
        if (faceEachOther || one.Neighbours.Any(other.Neighbours.Contains))
            away = Math.Min(away, 0.7f);

        return 1 / (1 + away * away);

        static float RadiusOf(MapCountry land) => MathF.Sqrt(land.MainRegion.Area) / 2;
    }

    /// <param name="Lands">Where it is seen.</param>
    private sealed record Faith(MapCountry Home, List<MapCountry> Lands)
    {
        /// <summary>1 for a large country.</summary>
        public float Size { get; } = Lands.Sum(static land => land.MainRegion.Area) / Large;
    }
}
