using System.Numerics;

namespace Geography;

/// <summary>
/// Where a place of the world lies on the flat map (Miller's projection). One unit is 100 km on the equator and the
/// origin lies at 0° / 0°. Saves hold map points, so none of this may ever change.
/// </summary>
public static class MapProjection
{
    public const float Left = -200;
    public const float Right = 200;

    /// <summary>58° south.</summary>
    public const float Bottom = -72.6f;

    /// <summary>84° north.</summary>
    public const float Top = 127.4f;

    public const int Width = 400;
    public const int Height = 200;

    private const double UnitsPerRadian = 200 / Math.PI;

    public static MapRect Frame { get; } = new(Left, Bottom, Right, Top);

    public static Vector2 ToMap(double longitude, double latitude) => new(
        (float)(longitude / 180 * 200),
        (float)(1.25 * Math.Asinh(Math.Tan(latitude * Math.PI / 225)) * UnitsPerRadian));

    public static (double Longitude, double Latitude) ToWorld(Vector2 point) => (
        point.X / 200.0 * 180,
        Math.Atan(Math.Sinh(point.Y / UnitsPerRadian / 1.25)) * 225 / Math.PI);

    /// <summary>On the globe: the map draws the north far too large.</summary>
    public static double KilometresBetween(Vector2 one, Vector2 other)
    {
        const double earthRadius = 6371;
        var ((east, north), (otherEast, otherNorth)) = (InRadians(one), InRadians(other));
        var (up, across) = (Math.Sin((otherNorth - north) / 2), Math.Sin((otherEast - east) / 2));
        return 2 * earthRadius * Math.Asin(Math.Min(Math.Sqrt(up * up + Math.Cos(north) * Math.Cos(otherNorth) * across * across), 1));

        static (double East, double North) InRadians(Vector2 point)
        {
            var (longitude, latitude) = ToWorld(point);
            return (double.DegreesToRadians(longitude), double.DegreesToRadians(latitude));
        }
    }
}
