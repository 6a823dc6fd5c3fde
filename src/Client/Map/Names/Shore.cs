using System.Numerics;
using Geography;

namespace Client.Map.Names;

/// <summary>Where the name of a country stands in the water, if it doesn't fit on its land.</summary>
/// <param name="middle">Where it would stand on the land.</param>
internal sealed class NameAtSea(WorldMap map, MapCountry country, Vector2 middle)
{
    private List<Shore>? _shores;

    /// <summary>Its size in units of the screen.</summary>
    public Vector2 Size { get; set { if (field != value) (field, _shores) = (value, null); } }

    /// <summary>Whether such a name is needed from everywhere.</summary>
    public bool IsOfEmpire { get; set { if (field != value) (field, _shores) = (value, null); } }

    /// <summary>The coast before which the name stands: 0 is the one that is seen from farthest.</summary>
    public int Coast { get; set; }

    private List<Shore> Shores => _shores ??= MapMark.IsTiny(country)
        ? []
        : map.Recall((country, middle, Size, IsOfEmpire), () => Shore.FindAll(map, country, middle, Size, IsOfEmpire));

    /// <param name="unit">Units of the screen for each unit of the map.</param>
    public bool HasRoom(float unit) => Coast < Shores.Count && unit >= Shores[Coast].Farthest;

    /// <inheritdoc cref="HasRoom"/>
    public Vector2 PlaceAt(float unit) => Shores[Coast].PlaceOf(Size, unit);
}

/// <summary>A coast with room in the water before it, for the name of a country that doesn't fit on its land.</summary>
/// <param name="Way">From the middle of the land to the coast, and on.</param>
/// <param name="Gap">Units of the screen from there to the name.</param>
/// <param name="Farthest">Units of the screen for each unit of the map, up to which there is water for the name.</param>
internal readonly record struct Shore(Vector2 Coast, Vector2 Way, float Gap, float Farthest)
{
    private static readonly float[] Gaps = [8];
    private static readonly float[] GapsOfEmpire = [8, 25];

    /// <summary>
    /// Square units of the screen. Smaller land isn't named in the sea beside it, and where a larger country borders on it, that would
    /// have to be named first.
    /// </summary>
    private const float LeastLand = 1200;
    private const float LeastLandBesideLarger = 3200;

    /// <summary>Units of the screen that stay free of other countries around a name, and around that of an empire.</summary>
    private const float Around = 64;
    private const float AroundEmpire = 8;

    /// <param name="middle">Where the name would stand on the land.</param>
    /// <param name="name">Its size in units of the screen.</param>
    /// <param name="isOfEmpire">Such names are needed from everywhere.</param>
    /// <returns>Those that are seen from farthest come first.</returns>
    public static List<Shore> FindAll(WorldMap map, MapCountry country, Vector2 middle, Vector2 name, bool isOfEmpire)
    {
        const int ways = 16;
        const float step = 0.1f;
        const float nearest = 40;
        var land = country.MainRegion;
        var isSecond = country.Neighbours.Any(neighbour =>
            neighbour.MainRegion.Area > land.Area && neighbour.MainRegion.Bounds.Overlaps(land.Bounds));
        var least = isOfEmpire ? 1 : MathF.Sqrt((isSecond ? LeastLandBesideLarger : LeastLand) / land.Area);
        var shores = new List<Shore>();
        for (var i = 0; i < ways; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.Tau / ways);
            var (way, coast) = (new Vector2(cos, sin), middle);
            for (var far = 0f; land.Bounds.Contains(middle + way * far); far += step)
                if (map.CountryAt(middle + way * far) == country)
                    coast = middle + way * far;

            foreach (var gap in isOfEmpire ? GapsOfEmpire : Gaps)
            {
                var shore = new Shore(coast, way, gap, float.MaxValue);
                for (var unit = nearest; unit > least && IsFree(shore.PlaceOf(name, unit), unit); unit /= 1 + step)
                    shore = shore with { Farthest = unit };

                if (shore.Farthest <= nearest)
                    shores.Add(shore);
            }
        }

        return
        [
            .. shores.OrderBy(static shore => shore.Farthest)
                .ThenBy(static shore => shore.Gap)
                .ThenBy(static shore => MathF.Abs(shore.Way.X)),
        ];

        // The name lies in the water there, and near no other country.
        bool IsFree(Vector2 place, float unit)
        {
            const int columns = 10;
            const int rows = 4;
            var water = MapRect.At(place, name / unit);
            var around = MapRect.At(place, (name + new Vector2(isOfEmpire ? AroundEmpire : Around)) / unit);
            foreach (var other in map.CountriesBelow(around, columns, rows))
                if (other is not null && other != country)
                    return false;

            for (var i = 0; i < columns * rows; i++)
                if (!map.IsWater(water.PlaceAt(i, columns, rows)))
                    return false;

            return true;
        }
    }

    /// <param name="name">Its size in units of the screen.</param>
    /// <returns>The middle of the name, a little before the coast.</returns>
    public Vector2 PlaceOf(Vector2 name, float unit)
    {
        var ahead = Way / Math.Max(Math.Abs(Way.X), Math.Abs(Way.Y));
        return Coast + (ahead * name / 2 + Way * Gap) / unit;
    }
}
