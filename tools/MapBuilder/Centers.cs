using System.Numerics;
using Geography.Files;
using NetTopologySuite.Algorithm.Construct;
using NetTopologySuite.Geometries;

namespace MapBuilder;

/// <summary>Finds the heart of a piece of land: the point farthest from its shores and borders.</summary>
internal static class Centers
{
    public static Vector2 Of(Polygon land)
    {
        var precision = Math.Max(0.5, Math.Sqrt(land.Area) / 50);
        var center = Projecting.Round(MaximumInscribedCircle.GetCenter(land, precision).Coordinate);

        // The centre of a tiny island can lie outside of it after rounding. A corner never does.
        return ToMap(land.Covers(Projecting.Factory.CreatePoint(center)) ? center : land.Shell.Coordinates[0]);
    }

    public static Vector2 ToMap(Coordinate point) => MapGrid.ToMap((int)point.X, (int)point.Y);
}
