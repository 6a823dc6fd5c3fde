using System.Numerics;
using System.Runtime.CompilerServices;
using Foundation.Values;
using Geography;

namespace Client.Map.Layers;

/// <summary>
/// A colour for the faith of each country, out of a few calm ones, as an atlas prints them: those that meet differ clearly, those with a
/// single country between them differ too, and far from each other two may share one. A faith only changes its colour when it has come
/// near to one that looks alike. That of the player has the colour of its ruler, which no other comes near to.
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

    /// <summary>What it costs to have the colour of a neighbour. It costs 1 at most to have that of somebody near.</summary>
    private const float TouchCounts = 10;

    /// <summary>The same with a single country or a strait between: it would still read as one faith.</summary>
    private const float OneBetweenCounts = 4;

    /// <summary>How much more all this costs around the home of the player, which is seen most.</summary>
    private const float HomeCounts = 8;

    /// <summary>The part of it that counts for a faith that doesn't lead the country: from afar, its provinces aren't seen.</summary>
    private const float ProvincesCount = 0.3f;

    /// <summary>What it costs to leave a colour that the player knows.</summary>
    private const float PriceOfChange = 0.8f;

    /// <summary>From this closeness on, there is hardly more than a strait between two lands.</summary>
    private const float AcrossStrait = 0.7f;

    /// <summary>Steps of the search without a better map until it ends, and until a faith may have its old colour again.</summary>
    private const int Patience = 700;
    private const int Tenure = 25;

    /// <summary>Less doesn't count as a better map.</summary>
    private const float LeastGain = 0.01f;

    private readonly MapCountry _home;
    private readonly List<Colour> _colours;
    private readonly List<float[]> _likeness;
    private readonly float[,] _closeness;

    /// <summary>What it costs the faiths that lead two countries to have the same colour.</summary>
    private readonly float[,] _contacts;

    /// <summary>The number of the colour of each country's faith.</summary>
    private readonly Dictionary<MapCountry, int> _chosen = [];

    /// <param name="home">Of the player.</param>
    public FaithColours(WorldMap world, MapCountry home, Colour player)
    {
        _home = home;
        _colours = [.. Atlas.Where(colour => colour.SeenDistanceTo(player) > LikePlayer), player];
        _likeness = _colours.ConvertAll(colour => _colours.ConvertAll(other =>
            MathF.Pow(Math.Max(1 - colour.SeenDistanceTo(other) / Different, 0), 3)).ToArray());

        var lands = world.Countries.Select(static country => new Land(country)).ToList();
        _closeness = new float[lands.Count, lands.Count];
        for (var i = 0; i < lands.Count; i++)
            for (var j = 0; j <= i; j++)
                _closeness[i, j] = _closeness[j, i] = lands[i].ClosenessTo(lands[j]);

        _contacts = new float[lands.Count, lands.Count];
        for (var i = 0; i < lands.Count; i++)
            for (var j = 0; j <= i; j++)
                _contacts[i, j] = _contacts[j, i] = ContactOf(world.Countries[i], world.Countries[j]);

        foreach (var country in world.Countries)
            _chosen[country] = country == home ? _colours.Count - 1 : country.Index % (_colours.Count - 1);

        Choose(world.Countries.ToLookup(static country => country, static country => (country, true)));
    }

    public Colour Player => _colours[^1];

    /// <param name="home">Where the faith comes from.</param>
    public Colour Of(MapCountry home) => _colours[_chosen[home]];

    /// <param name="lands">Where each faith is seen, by its home, and whether it leads there.</param>
    public void Choose(ILookup<MapCountry, (MapCountry Land, bool Leads)> lands)
    {
        var faiths = lands.Select(static faith => new Faith(faith.Key, [.. faith])).ToList();

        // In the first seconds of a new world, nobody follows any.
        if (faiths.Count == 0)
            return;

        var contacts = faiths.ConvertAll(_ => new float[faiths.Count]);
        for (var i = 0; i < faiths.Count; i++)
            for (var j = 0; j < i; j++)
                contacts[i][j] = contacts[j][i] = ContactOf(faiths[i], faiths[j]);

        var colours = faiths.ConvertAll(faith => _chosen[faith.Home]).ToArray();
        Improve(colours, contacts, faiths.ConvertAll(PricesFor));
        for (var i = 0; i < colours.Length; i++)
            _chosen[faiths[i].Home] = colours[i];
    }

    /// <summary>
    /// Each step gives one faith another colour: always the best one, even if all make the map worse, since better maps may lie behind.
    /// </summary>
    /// <param name="costs">What each colour costs each faith, whatever the others have.</param>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Improve(int[] colours, List<float[]> contacts, List<float[]> costs)
    {
        for (var i = 0; i < colours.Length; i++)
            Weigh(i, colours[i], 1);

        var (now, gain, most, last) = (colours.ToArray(), 0f, LeastGain, 0);
        var waits = costs.ConvertAll(static prices => new int[prices.Length]);
        for (var step = 1; step < last + Patience; step++)
        {
            var (faith, colour, best) = (0, now[0], float.NegativeInfinity);
            for (var i = 0; i < now.Length; i++)
            {
                var (prices, wait, present) = (costs[i], waits[i], costs[i][now[i]]);

                // A change wouldn't pay. It would only keep the search away from those that look alike.
                if (present < PriceOfChange)
                    continue;

                for (var j = 0; j < prices.Length; j++)
                    if (present - prices[j] > best && j != now[i] && (wait[j] < step || gain + present - prices[j] > most))
                        (faith, colour, best) = (i, j, present - prices[j]);
            }

            if (best == float.NegativeInfinity)
                continue;

            Weigh(faith, now[faith], -1);
            Weigh(faith, colour, 1);
            waits[faith][now[faith]] = step + Tenure + step % Tenure;
            now[faith] = colour;
            gain += best;
            if (gain <= most)
                continue;

            (most, last) = (gain + LeastGain, step);
            now.CopyTo(colours, 0);
        }

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        void Weigh(int faith, int colour, int times)
        {
            var (near, likeness) = (contacts[faith], _likeness[colour]);
            for (var i = 0; i < near.Length; i++)
            {
                var (weight, prices) = (near[i] * times, costs[i]);
                for (var j = 0; j < prices.Length; j++)
                    prices[j] += weight * likeness[j];
            }
        }
    }

    /// <returns>For each colour. Only the faith of the player can have his.</returns>
    private float[] PricesFor(Faith faith)
    {
        var prices = new float[_colours.Count];
        for (var i = 0; i < prices.Length; i++)
            prices[i] = (faith.Home == _home) != (i == prices.Length - 1) ? float.PositiveInfinity
                : i == _chosen[faith.Home] ? 0
                : PriceOfChange;

        return prices;
    }

    private float ContactOf(MapCountry one, MapCountry two)
    {
        var closeness = _closeness[one.Index, two.Index];
        var contact = closeness == 1 ? TouchCounts
            : closeness > AcrossStrait || one.Neighbours.Any(two.Neighbours.Contains) ? OneBetweenCounts * MathF.Sqrt(closeness)
            : closeness;
        return contact * (1 + HomeCounts * _closeness[one.Index, _home.Index] * _closeness[two.Index, _home.Index]);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private float ContactOf(Faith one, Faith two)
    {
        var contact = 0f;
        foreach (var (land, leads) in one.Lands)
            foreach (var (other, leadsOther) in two.Lands)
            {
                if (leads && leadsOther)
                    contact = Math.Max(contact, _contacts[land.Index, other.Index]);
                else if (_closeness[land.Index, other.Index] > AcrossStrait)
                    contact = Math.Max(contact, _contacts[land.Index, other.Index] * ProvincesCount);
            }

        return contact + one.Size * two.Size;
    }

    /// <param name="Lands">Where it is seen.</param>
    private sealed record Faith(MapCountry Home, List<(MapCountry Land, bool Leads)> Lands)
    {
        /// <summary>1 for a large country.</summary>
        public float Size { get; } = Math.Min(1, Lands.Sum(static seen => seen.Leads ? seen.Land.MainRegion.Area : 0) / Large);
    }

    /// <summary>A country with places along the coasts and borders of its largest parts.</summary>
    private sealed class Land(MapCountry country)
    {
        /// <summary>How far those who don't meet are away at least, as a multiple of their size.</summary>
        private const float Apart = 0.3f;

        /// <summary>From there on, nobody compares them.</summary>
        private const float Far = 3;

        private readonly float _size = MathF.Sqrt(country.MainRegion.Area);
        private readonly Part[] _parts = [.. country.Regions.OrderByDescending(static region => region.Area).Take(3).Select(FindBorder)];

        private MapCountry Country => country;

        /// <returns>1 for those that meet, and less the more of their own size lies between them.</returns>
        public float ClosenessTo(Land other)
        {
            if (country == other.Country || country.Neighbours.Contains(other.Country))
                return 1;

            var size = (_size + other._size) / 2;
            var farthest = MathF.Pow(Far * size, 2);
            var nearest = farthest;
            foreach (var part in _parts)
                foreach (var facing in other._parts)
                    nearest = Math.Min(nearest, part.DistanceTo(facing, nearest));

            return nearest < farthest ? 1 / (1 + MathF.Pow(Apart + MathF.Sqrt(nearest) / size, 2)) : 0;
        }

        [MethodImpl(MethodImplOptions.AggressiveOptimization)]
        private static Part FindBorder(MapRegion region)
        {
            const float steps = 10;
            var (places, step) = (new List<Vector2>(), MathF.Sqrt(region.Area) / steps);
            foreach (var place in region.Ring.Span)
                if (places.Count == 0 || Vector2.DistanceSquared(places[^1], place) > step * step)
                    places.Add(place);

            return new Part(region.Bounds, [.. places]);
        }

        private readonly record struct Part(MapRect Bounds, Vector2[] Border)
        {
            /// <returns>The square of it, or the given one if it is farther.</returns>
            [MethodImpl(MethodImplOptions.AggressiveOptimization)]
            public float DistanceTo(in Part other, float farthest)
            {
                var nearest = farthest;
                foreach (var place in Border)
                {
                    var land = other.Bounds;
                    var inside = Vector2.Clamp(place, new Vector2(land.Left, land.Bottom), new Vector2(land.Right, land.Top));
                    if (Vector2.DistanceSquared(place, inside) >= nearest)
                        continue;

                    foreach (var facing in other.Border)
                        nearest = Math.Min(nearest, Vector2.DistanceSquared(place, facing));
                }

                return nearest;
            }
        }
    }
}
