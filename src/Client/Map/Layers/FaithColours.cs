using System.Numerics;
using Engine.Widgets;
using Foundation.Values;
using Geography;

namespace Client.Map.Layers;

/// <summary>
/// A colour for each faith, like that of its ruler, but as an atlas prints it: calm enough for the names on it, and clearly different from
/// those of all faiths around it. Only that of the player keeps its full strength.
/// </summary>
internal sealed class FaithColours
{
    /// <summary>How light colours are, and how strong, from 0 to 1 for the eye.</summary>
    private static readonly float[] Lightness = [0.77f, 0.69f, 0.84f];
    private static readonly float[] Strengths = [0.085f, 0.06f, 0.045f];

    /// <summary>By how much of a circle the hue may differ from that of the ruler.</summary>
    private static readonly float[] Turns = [0, 0.06f, -0.06f, 0.12f, -0.12f, 0.19f, -0.19f, 0.27f, -0.27f, 0.36f, -0.36f, 0.45f];

    /// <summary>Farther colours can't be taken for each other anyway.</summary>
    private const float Far = 0.16f;

    /// <summary>What a colour loses for each turn of a whole circle.</summary>
    private const float PriceOfTurn = 0.06f;

    /// <summary>Square units of the map. Such lands are seen from everywhere, and stand side by side in the legend.</summary>
    private const float LargeLand = 250;
    private const float BesideLarge = 1.3f;

    /// <summary>Countries beside the neighbours count less than these.</summary>
    private const float BesideNeighbours = 1.6f;

    private static readonly Vector3 NoFaith = Theme.KnownLand.ToEye();

    private readonly Dictionary<string, Colour> _colours = [];

    public FaithColours(IEnumerable<(MapCountry Home, Colour Colour, bool IsPlayer)> faiths)
    {
        var seen = new Dictionary<MapCountry, Vector3>();
        var player = NoFaith;
        foreach (var (home, colour, isPlayer) in faiths.OrderByDescending(faith => faith.IsPlayer).ThenByDescending(Size))
        {
            var own = colour.ToEye();
            if (isPlayer)
                player = own;
            else
                own = FindBest(home, own, seen, player);

            seen[home] = own;
            _colours[home.Key] = isPlayer ? colour : Colour.FromEye(own) ?? colour;
        }

        static float Size((MapCountry Home, Colour, bool) faith) => faith.Home.MainRegion.Area;
    }

    /// <param name="home">The key of the country where it comes from.</param>
    public Colour? Of(string home) => _colours.TryGetValue(home, out var colour) ? colour : null;

    /// <summary>Dark yellow looks like mud.</summary>
    private static bool IsMuddy(Vector3 colour) => colour is { X: < 0.8f, Z: > 0.045f } && MathF.Abs(colour.Y) < 0.05f;

    private static Vector3 FindBest(MapCountry home, Vector3 ruler, Dictionary<MapCountry, Vector3> seen, Vector3 player)
    {
        var (best, most) = (ruler, float.MinValue);
        var hue = MathF.Atan2(ruler.Z, ruler.Y);
        foreach (var turn in Turns)
        {
            foreach (var light in Lightness)
            {
                var (sin, cos) = MathF.SinCos(hue + turn * MathF.Tau);
                var colour = Strengths.Select(strength => new Vector3(light, strength * cos, strength * sin))
                    .FirstOrDefault(colour => Colour.FromEye(colour) is not null, new Vector3(light, 0, 0));
                if (IsMuddy(colour))
                    continue;

                var worth = DistanceAround(colour) - MathF.Abs(turn) * PriceOfTurn;
                if (worth > most)
                    (best, most) = (colour, worth);
            }
        }

        return best;

        float DistanceAround(Vector3 colour)
        {
            var nearest = Math.Min(
                Far,
                Math.Min(Vector3.Distance(colour, player) / BesideNeighbours, Vector3.Distance(colour, NoFaith) * BesideNeighbours));
            foreach (var (land, its) in seen)
                if (land.MainRegion.Area > LargeLand)
                    nearest = Math.Min(nearest, Vector3.Distance(colour, its) * BesideLarge);

            foreach (var neighbour in home.Neighbours)
            {
                if (seen.TryGetValue(neighbour, out var its))
                    nearest = Math.Min(nearest, Vector3.Distance(colour, its));

                foreach (var next in neighbour.Neighbours)
                    if (next != home && seen.TryGetValue(next, out its))
                        nearest = Math.Min(nearest, Vector3.Distance(colour, its) * BesideNeighbours);
            }

            return nearest;
        }
    }
}
