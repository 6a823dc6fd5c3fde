using System.Numerics;
using Foundation.Values;
using Geography;

namespace Client.Map.Layers;

/// <summary>
/// A colour for the faith of each country, out of a few calm ones, as an atlas prints them. Each faith has its own for the whole game. Only
/// where it comes near to another one that has the same, that of the smaller country takes the next one that is free.
/// That of the player has the colour of its ruler, which no other comes near to.
/// </summary>
internal sealed class FaithColours
{
    /// <summary>No two have the same hue, or the deep one could be taken for the pale one's stronghold.</summary>
    private static readonly List<Colour> Atlas =
    [
        .. from hex in (string[])
        [
            "#CD6751", "#57C4E6", "#8CB051", "#A964B4", "#F89F5C", "#249B86", "#F793BF", "#4B83D3", "#7DDFAB", "#A69BF6", "#EBDA73",
        ]
        select Colour.Parse(hex),
    ];

    /// <summary>Nearer colours are left out, as they resemble that of the player.</summary>
    private const float LikePlayer = 0.1f;

    /// <summary>What it costs to share a colour with a faith that touches this one, or is only near.</summary>
    private const int Touching = 10;
    private const int Near = 1;

    /// <summary>So many times as much counts the faith of a larger country, which keeps its colour.</summary>
    private const int Settled = 1000;

    private readonly MapCountry _home;
    private readonly List<Colour> _colours;

    /// <summary>What it costs the faiths of two lands to share a colour.</summary>
    private readonly int[][] _contacts;

    /// <summary>The number of the colour for the faith of each country, while none has spread, and now.</summary>
    private readonly int[] _usual;
    private readonly int[] _chosen;

    /// <param name="home">Of the player.</param>
    public FaithColours(WorldMap world, MapCountry home, Colour player)
    {
        (_home, Player) = (home, player);
        _colours = [.. Atlas.Where(colour => colour.SeenDistanceTo(player) > LikePlayer)];
        _contacts = FindContacts(world);
        _usual = [.. world.Countries.Select(country => country.Index % _colours.Count)];
        _chosen = [.. _usual];
        Choose(world.Countries.ToLookup(static country => country));
        _chosen.CopyTo(_usual, 0);
    }

    public Colour Player { get; }

    /// <param name="home">Where the faith comes from.</param>
    public Colour Of(MapCountry home) => home == _home ? Player : _colours[_chosen[home.Index]];

    /// <param name="lands">Where each faith is seen, by its home.</param>
    public void Choose(ILookup<MapCountry, MapCountry> lands)
    {
        _usual.CopyTo(_chosen, 0);
        var faiths = lands.Where(faith => faith.Key != _home).OrderByDescending(static faith => faith.Key.MainRegion.Area)
            .Select(static faith => (Home: faith.Key.Index, Lands: faith.Select(static land => land.Index).ToArray())).ToArray();
        Span<int> costs = stackalloc int[_colours.Count];
        Span<int> contacts = stackalloc int[_chosen.Length];
        for (var i = 0; i < faiths.Length; i++)
        {
            FindContacts(faiths[i].Lands, contacts);
            costs.Clear();
            for (var j = 0; j < faiths.Length; j++)
                if (j != i)
                    costs[_chosen[faiths[j].Home]] += ContactOf(faiths[j].Lands, contacts) * (j < i ? Settled : 1);

            ref var colour = ref _chosen[faiths[i].Home];
            var usual = colour;
            for (var next = 1; costs[usual] >= Settled && next < costs.Length; next++)
                if ((usual + next) % costs.Length is var free && costs[free] < costs[colour])
                    colour = free;
        }
    }

    /// <summary>Finds what it costs to share a colour with a faith in each country.</summary>
    private void FindContacts(int[] lands, Span<int> contacts)
    {
        contacts.Clear();
        foreach (var land in lands)
            for (var i = 0; i < contacts.Length; i++)
                contacts[i] = Math.Max(contacts[i], _contacts[land][i]);
    }

    private static int ContactOf(int[] lands, ReadOnlySpan<int> contacts)
    {
        var contact = 0;
        foreach (var land in lands)
            contact = Math.Max(contact, contacts[land]);

        return contact;
    }

    private static int[][] FindContacts(WorldMap world)
    {
        var coasts = world.Countries.Select(static country => new Coast(country)).ToList();
        return [.. world.Countries.Select(one => world.Countries.Select(other => ContactOf(one, other)).ToArray())];

        int ContactOf(MapCountry one, MapCountry other) =>
            one == other || one.Neighbours.Contains(other) ? Touching
            : one.Neighbours.Any(other.Neighbours.Contains) || coasts[one.Index].IsNear(coasts[other.Index]) ? Near
            : 0;
    }

    /// <summary>Places along the borders of a country's largest parts.</summary>
    private sealed class Coast
    {
        /// <summary>Units of the map. Across a strait of this width, two lands are seen side by side.</summary>
        private const float Strait = 3;

        private readonly List<Vector2> _places = [];
        private readonly MapRect _bounds;

        public Coast(MapCountry country)
        {
            const int parts = 3;
            const float step = Strait / 4;
            foreach (var region in country.Regions.OrderByDescending(static region => region.Area).Take(parts))
                foreach (var place in region.Ring.Span)
                    if (_places.Count == 0 || Vector2.DistanceSquared(_places[^1], place) > step * step)
                        _places.Add(place);

            _bounds = MapRect.Around([.. _places]);
        }

        public bool IsNear(Coast other) =>
            _bounds.Grown(Strait).Overlaps(other._bounds)
            && _places.Exists(place => other._bounds.Grown(Strait).Contains(place)
                && other._places.Exists(facing => Vector2.DistanceSquared(place, facing) < Strait * Strait));
    }
}
