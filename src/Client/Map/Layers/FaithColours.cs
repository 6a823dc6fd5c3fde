using System.Numerics;
using Foundation.Values;
using Geography;

namespace Client.Map.Layers;

/// <summary>
/// A colour for the faith of each country, out of some calm ones, as an atlas prints them. Each faith has its own for the whole game. Only
/// where it comes near to another one that looks the same, that of the smaller country takes the one that is least like those around it.
/// That of the player has the colour of its ruler, which no other comes near to.
/// </summary>
internal sealed class FaithColours
{
    /// <summary>Also the pale tones of one differ from the deep tones of all others, and dark letters are read on each.</summary>
    private static readonly List<Colour> Atlas =
    [
        .. from hex in (string[])
        [
            "#3A8F9C", "#3EC6DA", "#9CE7FC", "#1F88D6", "#5CAEF8", "#6F86EB", "#B094F4", "#9868CC", "#F2CBF9", "#A084A6", "#DE84C9",
            "#C6568D", "#F7A6BE", "#F18079", "#CD5944", "#FDD0B9", "#A07A60", "#E07F2E", "#90A822", "#CBE5AD", "#479849", "#82C795",
            "#2BB298",
        ]
        select Colour.Parse(hex),
    ];

    /// <summary>Nearer colours are left out, as they resemble that of the player.</summary>
    private const float LikePlayer = 0.13f;

    /// <summary>Colours that differ as much have nothing in common.</summary>
    private const float Unlike = 0.26f;

    private const float Same = 3;

    /// <summary>How much of its colour a faith needs to be known by it. On paler land, names and flags tell it.</summary>
    private const float Paler = 0.7f;

    /// <summary>
    /// Units of the map. That far from each other, two small lands are seldom looked at together. Large ones are also seen from afar, so it
    /// grows by several times their height.
    /// </summary>
    private const float Reach = 50;
    private const float ReachOfHeight = 4;

    /// <summary>How near neighbours are: they have to differ more than all others.</summary>
    private const float SideBySide = 4;

    /// <summary>How much a faith may look like those of larger countries around it before it takes another colour.</summary>
    private const float Tolerance = 0.12f;

    /// <summary>Square units of the map. Such land, as Greenland, would outshine the rest of the world in a strong colour.</summary>
    private const float HugeLand = 600;
    private const int CalmColours = 4;

    private readonly MapCountry _home;
    private readonly List<Colour> _colours;

    /// <summary>The numbers of colours for huge land.</summary>
    private readonly int[] _calm;

    /// <summary>How much two colours look alike: <see cref="Same"/>, or from 1 to 0, where nobody could mistake them.</summary>
    private readonly float[][] _likeness;

    /// <summary>How near two countries are: <see cref="SideBySide"/>, or from 1 to hardly anything at the other end of the world.</summary>
    private readonly float[][] _nearness;

    /// <summary>The number of the colour for the faith of each country, while none has spread, and now.</summary>
    private readonly int[] _usual;
    private readonly int[] _chosen;

    /// <param name="home">Of the player.</param>
    public FaithColours(WorldMap world, MapCountry home, Colour player)
    {
        (_home, Player) = (home, player);
        _colours = [.. Atlas.Where(colour => colour.SeenDistanceTo(player) > LikePlayer)];
        _likeness = [.. _colours.Select(one => _colours.Select(other => LikenessOf(one, other)).ToArray())];
        var lands = world.Countries.Select(static country => (Country: country, Parts: FindParts(country))).ToList();
        _nearness =
        [
            .. lands.Select(one => lands.Select(other =>
                one.Country.Neighbours.Contains(other.Country) ? SideBySide : NearnessOf(one.Parts, other.Parts)).ToArray()),
        ];
        var huge = world.Countries.Where(static country => AreaOf(country) > HugeLand).ToList();
        var land = WorldMapSpheresOfInfluenceSpreadLayerView.Land;
        _calm =
        [
            .. Enumerable.Range(0, _colours.Count).Where(colour => _colours[colour].ToEye().X < land.ToEye().X)
                .OrderBy(colour => StrengthOf(_colours[colour])).Take(CalmColours),
        ];
        _usual =
        [
            .. world.Countries.Select(country =>
                huge.IndexOf(country) is >= 0 and var place ? _calm[place % CalmColours] : country.Index % _colours.Count),
        ];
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
        var faiths = lands.Where(faith => faith.Key != _home).OrderByDescending(static faith => AreaOf(faith.Key))
            .Select(static faith => (
                Home: faith.Key.Index, IsHuge: AreaOf(faith.Key) > HugeLand, Lands: faith.Select(static land => land.Index).ToArray()))
            .ToArray();
        Span<float> nearness = stackalloc float[_chosen.Length];
        Span<float> around = stackalloc float[_colours.Count];
        for (var i = 0; i < faiths.Length; i++)
        {
            FindNearness(faiths[i].Lands, nearness);
            around.Clear();
            for (var j = 0; j < i; j++)
                around[_chosen[faiths[j].Home]] += NearnessOf(faiths[j].Lands, nearness);

            ref var colour = ref _chosen[faiths[i].Home];
            if (LikenessTo(around, colour) < Tolerance)
                continue;

            // A colour that is also free of smaller ones lets them keep theirs.
            for (var j = i + 1; j < faiths.Length && !faiths[i].IsHuge; j++)
                around[_chosen[faiths[j].Home]] += NearnessOf(faiths[j].Lands, nearness);

            for (var other = 0; other < _colours.Count; other++)
                if (LikenessTo(around, other) < LikenessTo(around, colour) && (!faiths[i].IsHuge || _calm.Contains(other)))
                    colour = other;
        }
    }

    /// <param name="around">How near each colour is.</param>
    private float LikenessTo(ReadOnlySpan<float> around, int colour)
    {
        var sum = 0f;
        for (var i = 0; i < around.Length; i++)
            sum += _likeness[colour][i] * around[i];

        return sum;
    }

    /// <summary>Finds how near each country is to the nearest of these lands.</summary>
    private void FindNearness(int[] lands, Span<float> nearness)
    {
        nearness.Clear();
        foreach (var land in lands)
            for (var i = 0; i < nearness.Length; i++)
                nearness[i] = Math.Max(nearness[i], _nearness[land][i]);
    }

    private static float NearnessOf(int[] lands, ReadOnlySpan<float> nearness)
    {
        var most = 0f;
        foreach (var land in lands)
            most = Math.Max(most, nearness[land]);

        return most;
    }

    private static float AreaOf(MapCountry country) => country.Regions.Sum(static region => region.Area);

    /// <summary>How far a colour is from grey.</summary>
    private static float StrengthOf(Colour colour)
    {
        var eye = colour.ToEye();
        return new Vector2(eye.Y, eye.Z).Length();
    }

    /// <summary>Where fewer follow one of them, its tone may come nearer to that of the other.</summary>
    private static float LikenessOf(Colour one, Colour other)
    {
        if (one == other)
            return Same;

        var land = WorldMapSpheresOfInfluenceSpreadLayerView.Land;
        var distance = Math.Min(
            one.SeenDistanceTo(other),
            Math.Min(land.Towards(one, Paler).SeenDistanceTo(other), one.SeenDistanceTo(land.Towards(other, Paler))));
        return MathF.Pow(Math.Max(0, 1 - distance / Unlike), 2);
    }

    /// <summary>Around its largest pieces of land: small islands far away would make everything near.</summary>
    private static MapRect[] FindParts(MapCountry country) =>
        [.. country.Regions.OrderByDescending(static region => region.Area).Take(3).Select(static region => region.Bounds)];

    private static float NearnessOf(MapRect[] one, MapRect[] other)
    {
        var least = float.MaxValue;
        foreach (var part in one)
            foreach (var facing in other)
                least = Math.Min(least, part.DistanceTo(facing) / (Reach + ReachOfHeight * Math.Min(part.Height, facing.Height)));

        return MathF.Pow(1 + least, -6);
    }
}
