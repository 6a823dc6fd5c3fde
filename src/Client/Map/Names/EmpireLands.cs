using System.Collections.Immutable;
using System.Numerics;
using Geography;

namespace Client.Map.Names;

/// <summary>
/// Finds the connected lands of an empire, and where its name fits on each. For that, the world is divided into squares of one unit.
/// </summary>
internal sealed class EmpireLands
{
    private const int Columns = MapProjection.Width;
    private const int Rows = MapProjection.Height;

    /// <summary>So much of a name may lie on lakes and bays.</summary>
    private const float Water = 0.02f;

    /// <summary>A foreign country below a name would seem to belong to the empire, so it counts as so many squares of water.</summary>
    private const int Foreign = 20;

    /// <summary>Of the lines of a name, so much is filled with letters. Narrow land needs no more room for them.</summary>
    private const float HeightOfLetters = 0.8f;

    /// <summary>How much narrower a place may be if it is a unit nearer to the middle of the land.</summary>
    private const float PriceOfDistance = 0.3f;

    /// <summary>On land with more squares, only every third one in each direction is tried.</summary>
    private const int LargeLand = 400;

    private readonly ImmutableArray<MapCountry?> _squares;

    /// <summary>The number of the land to which each square belongs.</summary>
    private readonly int[] _lands = new int[Columns * Rows];

    /// <summary>For each corner of a square, how many squares to its left and below belong to the land, without foreign ones.</summary>
    private readonly int[] _sums = new int[(Columns + 1) * (Rows + 1)];

    public EmpireLands(WorldMap map) => _squares = map.Squares;

    /// <param name="home">If its land has to be named first.</param>
    /// <param name="shape">The width of the name, as a multiple of its height.</param>
    /// <returns>That of the home first, then all others on which the name can be read.</returns>
    public List<EmpireLand> Find(HashSet<MapCountry> held, MapCountry? home, float shape)
    {
        const int open = -1;
        for (var i = 0; i < _squares.Length; i++)
            _lands[i] = _squares[i] is { } country && held.Contains(country) ? open : 0;

        // A tiny home may lie between the middles of all squares.
        List<EmpireLand> lands = home is null ? [] : [new([home], [home.LabelPlace])];
        for (var (i, number) = (0, 1); i < _squares.Length; i++)
        {
            if (_lands[i] != open)
                continue;

            var squares = Join(i, number);
            var isHome = home is not null && squares.Contains(SquareAt(home.LabelPlace.Position));
            if (isHome || squares.Count > shape * EmpireName.LeastHeight * EmpireName.LeastHeight)
            {
                var countries = squares.Select(square => _squares[square]!).ToHashSet();
                var places = FindPlaces(squares, number, shape);
                if (isHome)
                    lands[0] = new EmpireLand(countries, [.. PlacesOn(home!, places[0], shape), .. places]);
                else if (places[0].Height > EmpireName.LeastHeight)
                    lands.Add(new EmpireLand(countries, places));
            }

            number++;
        }

        // The islands of a country that is named already need no name of their own.
        var (named, first) = (new HashSet<MapCountry>(), home is null ? null : lands[0]);
        return
        [
            .. lands.OrderByDescending(land => land == first ? float.MaxValue : land.Places[0].Width)
                .Where(land => land.Places[0].Height > EmpireName.LeastHeight && land.Countries.Count(named.Add) > 0),
        ];
    }

    /// <returns>Its middle.</returns>
    private static Vector2 PlaceOf(int square) =>
        new(MapProjection.Left + square % Columns + 0.5f, MapProjection.Bottom + square / Columns + 0.5f);

    private static int SquareAt(Vector2 place) =>
        (int)(place.Y - MapProjection.Bottom) * Columns + (int)(place.X - MapProjection.Left);

    /// <returns>Its own one, unless the letters would be much smaller there than at the best place of the land.</returns>
    private static MapLabelPlace[] PlacesOn(MapCountry home, MapLabelPlace best, float shape)
    {
        const float leastShare = 0.6f;
        var (middle, width, height) = home.LabelPlace;
        width = Math.Min(width, height * shape);
        return width > best.Width * leastShare ? [new MapLabelPlace(middle, width, width / shape)] : [];
    }

    /// <summary>Gives a number to a square and all that are joined to it.</summary>
    private List<int> Join(int first, int number)
    {
        var land = new List<int> { first };
        var open = _lands[first];
        _lands[first] = number;
        for (var i = 0; i < land.Count; i++)
        {
            foreach (var square in (ReadOnlySpan<int>)[land[i] - 1, land[i] + 1, land[i] - Columns, land[i] + Columns])
            {
                if (square < 0 || square >= _lands.Length || _lands[square] != open)
                    continue;

                _lands[square] = number;
                land.Add(square);
            }
        }

        return land;
    }

    /// <returns>The best one first.</returns>
    private MapLabelPlace[] FindPlaces(List<int> land, int number, float shape)
    {
        var middle = Vector2.Zero;
        foreach (var square in land)
            middle += PlaceOf(square) / land.Count;

        Count(number);
        var step = land.Count > LargeLand ? 3 : 1;
        var places = new List<(float Worth, MapLabelPlace Place)>();
        foreach (var square in land)
        {
            var (column, row) = (square % Columns, square / Columns);
            if (column % step != 0 || row % step != 0)
                continue;

            var (width, place) = (WidestAt(column, row, shape), PlaceOf(square));
            places.Add((width - PriceOfDistance * Vector2.Distance(place, middle), new MapLabelPlace(place, width, width / shape)));
        }

        return [.. places.OrderByDescending(place => place.Worth).Select(place => place.Place)];
    }

    private void Count(int number)
    {
        for (var row = 0; row < Rows; row++)
        {
            var inRow = 0;
            for (var column = 0; column < Columns; column++)
            {
                var square = row * Columns + column;
                inRow += _lands[square] == number ? 1 : _squares[square] is null ? 0 : -Foreign;
                _sums[CornerOf(column + 1, row + 1)] = _sums[CornerOf(column + 1, row)] + inRow;
            }
        }
    }

    private int WidestAt(int column, int row, float shape)
    {
        var (fits, tooWide) = (0, Columns / 2);
        while (tooWide - fits > 1)
        {
            var half = (fits + tooWide) / 2;
            if (Fits(column, row, half, (int)MathF.Round((HeightOfLetters * (2 * half + 1) / shape - 1) / 2)))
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
        return own >= (right - left) * (top - bottom) * (1 - Water);
    }

    private static int CornerOf(int column, int row) => row * (Columns + 1) + column;
}

/// <param name="Places">Where the name of the empire fits, the best one first.</param>
internal sealed record EmpireLand(HashSet<MapCountry> Countries, IReadOnlyList<MapLabelPlace> Places)
{
    public MapRect Bounds { get; } = MapRect.Around([.. Places.Select(place => place.Position)]);
}
