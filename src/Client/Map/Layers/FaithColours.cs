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

    /// <summary>Countries that aren't neighbours may be more alike by this factor, or by one for so many units between them.</summary>
    private const float Aside = 1.4f;
    private const float FarAway = 25;

    /// <summary>The same for the colour of the player, which nobody may come near to.</summary>
    private const float NearPlayer = 0.55f;

    private static readonly Vector3 NoFaith = Theme.KnownLand.ToEye();

    private readonly Dictionary<string, Colour> _colours = [];

    public FaithColours(IEnumerable<(MapCountry Home, Colour Colour, bool IsPlayer)> faiths)
    {
        var seen = new Dictionary<MapCountry, Vector3>();
        foreach (var (home, colour, isPlayer) in faiths.OrderByDescending(faith => faith.IsPlayer).ThenByDescending(Size))
        {
            seen[home] = isPlayer ? colour.ToEye() : FindBest(home, colour.ToEye(), seen);
            _colours[home.Key] = isPlayer ? colour : Colour.FromEye(seen[home]) ?? colour;
        }

        static float Size((MapCountry Home, Colour, bool) faith) => faith.Home.MainRegion.Area;
    }

    /// <param name="home">The key of the country where it comes from.</param>
    public Colour? Of(string home) => _colours.TryGetValue(home, out var colour) ? colour : null;

    /// <summary>Dark yellow looks like mud.</summary>
    private static bool IsMuddy(Vector3 colour) => colour is { X: < 0.8f, Z: > 0.045f } && MathF.Abs(colour.Y) < 0.05f;

    /// <param name="seen">The colours that are taken, the player's first.</param>
    private static Vector3 FindBest(MapCountry home, Vector3 ruler, Dictionary<MapCountry, Vector3> seen)
    {
        var others = new List<(Vector3 Colour, float Away)>(seen.Count + 1) { (NoFaith, 1 / Aside) };
        foreach (var (land, colour) in seen)
            others.Add((colour, others.Count == 1 ? NearPlayer : AwayOf(land)));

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

                var nearest = Far;
                foreach (var (other, away) in others)
                    nearest = Math.Min(nearest, Vector3.Distance(colour, other) * away);

                var worth = nearest - MathF.Abs(turn) * PriceOfTurn;
                if (worth > most)
                    (best, most) = (colour, worth);
            }
        }

        return best;

        float AwayOf(MapCountry land) =>
            home.Neighbours.Contains(land) ? 1
            : land.MainRegion.Area > LargeLand ? Aside
            : 1 + Vector2.Distance(land.Center, home.Center) / FarAway;
    }
}
