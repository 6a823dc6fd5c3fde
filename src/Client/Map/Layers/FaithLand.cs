using System.Numerics;
using Geography;

namespace Client.Map.Layers;

/// <summary>The place of a flag on land that has the colour of its faith: the one that is farthest from all other land and water.</summary>
/// <param name="Room">Units of the map from there to the edge of that land.</param>
/// <param name="IsNamed">Whether the name of the country tells the same where there is room for it.</param>
/// <param name="IsAtSea">Whether it lies beside that land, and a line leads there.</param>
public readonly record struct FaithLand(Vector2 Place, float Room, bool IsNamed, bool IsAtSea = false)
{
    /// <param name="isFree">Leaves out what is taken.</param>
    public static FaithLand Find(WorldMap map, MapCountry country, Predicate<Vector2>? isFree = null) =>
        Find(country.MainRegion.Bounds, place => map.CountryAt(place) == country && isFree?.Invoke(place) != false) with { IsNamed = true };

    /// <param name="provinces">All that follow the faith in a country.</param>
    public static FaithLand Find(WorldMap map, List<MapProvince> provinces) => provinces.Count == 0
        ? default
        : Find(
            provinces.Aggregate(MapRect.Empty, static (all, province) => all.Union(province.Bounds)),
            place => map.ProvinceAt(place) is { } province && provinces.Contains(province));

    private static FaithLand Find(MapRect bounds, Predicate<Vector2> isOwn)
    {
        const int columns = 16;
        const int rows = 12;

        // The outermost places lie beyond its edges.
        bounds = bounds.Grown(Math.Max(bounds.Width, bounds.Height) / columns);
        Span<Vector2> inside = stackalloc Vector2[columns * rows];
        Span<Vector2> outside = stackalloc Vector2[columns * rows];
        var (own, others) = (0, 0);
        for (var i = 0; i < columns * rows; i++)
        {
            var place = bounds.PlaceAt(i, columns, rows);
            if (isOwn(place))
                inside[own++] = place;
            else
                outside[others++] = place;
        }

        var (middle, most) = (bounds.Center, 0f);
        foreach (var place in inside[..own])
        {
            var nearest = float.MaxValue;
            foreach (var other in outside[..others])
                nearest = Math.Min(nearest, Vector2.DistanceSquared(place, other));

            if (nearest > most)
                (middle, most) = (place, nearest);
        }

        return new FaithLand(middle, MathF.Sqrt(most), IsNamed: false);
    }
}
