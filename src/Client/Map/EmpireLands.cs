using System.Numerics;
using Geography;

namespace Client.Map;

/// <summary>Finds where the name of an empire fits on its land. For that, the world is divided into squares of one unit.</summary>
internal sealed class EmpireLands
{
    private const int Columns = MapProjection.Width;
    private const int Rows = MapProjection.Height;

    /// <summary>So much of a name may lie on lakes, bays and neighbours.</summary>
    private const float Strange = 0.04f;

    /// <summary>How much narrower a place may be if it is a unit nearer to the middle of the land.</summary>
    private const float PriceOfDistance = 0.3f;

    /// <summary>So many places are enough to find one that no panel covers.</summary>
    private const int MostPlaces = 200;

    private readonly MapCountry?[] _squares = new MapCountry?[Columns * Rows];

    /// <summary>For each corner of a square, how many squares to its left and below belong to the empire.</summary>
    private readonly int[] _sums = new int[(Columns + 1) * (Rows + 1)];

    public EmpireLands(WorldMap map)
    {
        for (var i = 0; i < _squares.Length; i++)
            _squares[i] = map.CountryAt(PlaceOf(i % Columns + 0.5f, i / Columns + 0.5f));
    }

    /// <param name="shape">The width of the name, as a multiple of its height.</param>
    /// <returns>Places on its largest connected land, the best one first.</returns>
    public MapLabelPlace[] FindPlaces(IEnumerable<MapCountry> countries, float shape)
    {
        var land = LargestLand([.. countries]);
        var middle = Count(land);
        var places = new List<(float Worth, MapLabelPlace Place)>();
        for (var i = 0; i < _squares.Length; i++)
        {
            if (_squares[i] is not { } country || !land.Contains(country))
                continue;

            var (column, row) = (i % Columns, i / Columns);
            var width = WidestAt(column, row, shape);
            var place = PlaceOf(column + 0.5f, row + 0.5f);
            places.Add((width - PriceOfDistance * Vector2.Distance(place, middle), new MapLabelPlace(place, width, width / shape)));
        }

        // A tiny land may lie between the middles of all squares.
        return places.Count == 0
            ? [.. land.Select(country => country.LabelPlace).OrderByDescending(place => place.Width)]
            : [.. places.OrderByDescending(place => place.Worth).Take(MostPlaces).Select(place => place.Place)];
    }

    private static Vector2 PlaceOf(float column, float row) => new(MapProjection.Left + column, MapProjection.Bottom + row);

    private static HashSet<MapCountry> LargestLand(HashSet<MapCountry> countries)
    {
        var (largest, most) = (new HashSet<MapCountry>(), 0f);
        var open = new Stack<MapCountry>();
        while (countries.Count > 0)
        {
            var land = new HashSet<MapCountry>();
            open.Push(countries.First());
            while (open.TryPop(out var country))
            {
                if (!countries.Remove(country))
                    continue;

                land.Add(country);
                foreach (var neighbour in country.Neighbours)
                    open.Push(neighbour);
            }

            var area = land.Sum(country => country.MainRegion.Area);
            if (area > most)
                (largest, most) = (land, area);
        }

        return largest;
    }

    /// <returns>The middle of the land.</returns>
    private Vector2 Count(HashSet<MapCountry> land)
    {
        var (middle, count) = (Vector2.Zero, 0);
        for (var row = 0; row < Rows; row++)
        {
            var inRow = 0;
            for (var column = 0; column < Columns; column++)
            {
                if (_squares[row * Columns + column] is { } country && land.Contains(country))
                {
                    inRow++;
                    count++;
                    middle += PlaceOf(column + 0.5f, row + 0.5f);
                }

                _sums[CornerOf(column + 1, row + 1)] = _sums[CornerOf(column + 1, row)] + inRow;
            }
        }

        return middle / Math.Max(count, 1);
    }

    private int WidestAt(int column, int row, float shape)
    {
        var (fits, tooWide) = (0, Columns / 2);
        while (tooWide - fits > 1)
        {
            var half = (fits + tooWide) / 2;
            if (Fits(column, row, half, (int)(half / shape)))
                fits = half;
            else
                tooWide = half;
        }

        return 2 * fits + 1;
    }

    private bool Fits(int column, int row, int across, int up)
    {
        var (left, right, bottom, top) = (column - across, column + across + 1, row - up, row + up + 1);
        if (left < 0 || bottom < 0 || right > Columns || top > Rows)
            return false;

        var own = _sums[CornerOf(right, top)] - _sums[CornerOf(left, top)] - _sums[CornerOf(right, bottom)] + _sums[CornerOf(left, bottom)];
        return own >= (right - left) * (top - bottom) * (1 - Strange);
    }

    private static int CornerOf(int column, int row) => row * (Columns + 1) + column;
}
