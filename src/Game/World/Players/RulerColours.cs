using System.Numerics;
using Foundation.Values;
using Game.World.Records;

namespace Game.World.Players;

/// <summary>How clearly the colours of rulers differ on the map.</summary>
internal static class RulerColours
{
    /// <summary>
    /// With each step between two countries, the distance of their colours matters less by this factor: such empires meet later.
    /// </summary>
    public const float Behind = 2;

    /// <summary>
    /// Factor on the differences in lightness and blue, which are all that players with red-green blindness see. With a smaller one, all
    /// others would see smaller differences, too.
    /// </summary>
    private const float WithoutRed = 3;

    public static Vector3? Of(PlayerData? player) =>
        Colour.TryParse(player?.Color?.Hex ?? "", out var colour) ? colour.ToEye() : null;

    /// <returns>
    /// The distance to the nearest colour. Null when it is below the wanted one, which is found quickly: a new world asks ten thousand
    /// times.
    /// </returns>
    public static float? DistanceTo(List<(Vector3 Colour, float Distance)> around, Vector3 colour, float atLeast)
    {
        var nearest = float.MaxValue;
        foreach (var (other, distance) in around)
        {
            nearest = Math.Min(nearest, Apart(colour, other) * distance);
            if (nearest <= atLeast)
                return null;
        }

        return nearest;
    }

    /// <summary>How clearly two colours differ, also for people who see red and green alike.</summary>
    public static float Apart(Vector3 one, Vector3 other)
    {
        var way = one - other;
        return Math.Min(way.Length(), WithoutRed * new Vector2(way.X, way.Z).Length());
    }
}
