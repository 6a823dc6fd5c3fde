using System.Numerics;
using Foundation.Values;
using Geography;

namespace Client.Map.Layers;

/// <summary>
/// A colour for the faith of each country, out of a few calm ones, as an atlas prints them: neighbours differ clearly, and far from each
/// other two may share one. It stays the same for the whole game. Only the player's faith has the colour of its ruler, which no other comes
/// near to.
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
    private const float Large = 250;

    /// <summary>How close two large ones are at the two ends of the world.</summary>
    private const float LargeApart = 0.6f;

    /// <summary>Later countries may leave a better colour to earlier ones.</summary>
    private const int Rounds = 3;

    private readonly Dictionary<MapCountry, Colour> _colours = [];
    private readonly MapCountry _home;
    private readonly List<Colour> _atlas;

    /// <param name="home">Of the player.</param>
    public FaithColours(WorldMap world, MapCountry home, Colour player)
    {
        (Player, _home, _atlas) = (player, home, Atlas.FindAll(colour => DistanceOf(colour, player) > LikePlayer));
        List<Colour> colours = [.. _atlas, player];
        var likeness = colours.ConvertAll(colour => colours.ConvertAll(other =>
            MathF.Pow(Math.Max(1 - DistanceOf(colour, other) / Different, 0), 2)));

        var others = world.Countries.Where(country => country != home)
            .OrderByDescending(static country => country.MainRegion.Area).ToList();
        var closeness = others.ToDictionary(
            country => country, country => world.Countries.ToDictionary(other => other, other => ClosenessOf(country, other)));
        var chosen = new Dictionary<MapCountry, int> { [home] = _atlas.Count };
        for (var round = 0; round < Rounds; round++)
            foreach (var country in others)
                chosen[country] = FindBest(country);

        foreach (var (country, colour) in chosen)
            _colours[country] = colours[colour];

        int FindBest(MapCountry country)
        {
            var costs = new float[_atlas.Count];
            foreach (var (other, taken) in chosen)
                if (other != country)
                    for (var i = 0; i < costs.Length; i++)
                        costs[i] += closeness[country][other] * likeness[i][taken];

            return Array.IndexOf(costs, costs.Min());
        }
    }

    public Colour Player { get; }

    /// <param name="home">Where the faith comes from.</param>
    public Colour Of(MapCountry home) => _colours[home];

    /// <summary>Gives faiths that have met abroad different colours. All others keep theirs.</summary>
    /// <param name="homes">Where the faith of each land comes from.</param>
    public void TellApart(IReadOnlyDictionary<MapCountry, MapCountry> homes)
    {
        var lands = homes.ToLookup(static faith => faith.Value, static faith => faith.Key);
        foreach (var home in lands.Select(static faith => faith.Key).Where(home => home != _home).OrderBy(home => lands[home].Count()))
        {
            var met = lands[home].SelectMany(static land => land.Neighbours)
                .Select(land => homes.GetValueOrDefault(land, home)).Where(other => other != home).Select(Of).ToHashSet();
            if (met.Contains(Of(home)))
                _colours[home] = _atlas.MaxBy(colour => met.Min(other => DistanceOf(colour, other)))!;
        }
    }

    private static float DistanceOf(Colour one, Colour other) => Vector3.Distance(one.ToEye(), other.ToEye());

    /// <returns>1 for those that meet, and less the more of their own size lies between them; more for two large ones.</returns>
    private static float ClosenessOf(MapCountry one, MapCountry other)
    {
        var away = one.Neighbours.Contains(other) ? 0
            : one.Neighbours.Any(other.Neighbours.Contains) ? 1
            : Vector2.Distance(one.Center, other.Center) / (RadiusOf(one) + RadiusOf(other));
        return 1 / (1 + away * away) + SizeOf(one) * SizeOf(other) * LargeApart;

        static float RadiusOf(MapCountry land) => MathF.Sqrt(land.MainRegion.Area) / 2;
        static float SizeOf(MapCountry land) => Math.Min(land.MainRegion.Area / Large, 1);
    }
}
