using System.Numerics;
using System.Runtime.InteropServices;

namespace Geography.Queries;

/// <summary>
/// Answers at once whose land a point is. The map is cut into cells; each knows the owner of its middle and the few
/// pieces of borders that run through it. From the middle to the point, the last border crossed decides.
/// </summary>
internal sealed class LandIndex
{
    private const int CellsPerUnit = 2;

    private const int Columns = MapProjection.Width * CellsPerUnit;
    private const int Rows = MapProjection.Height * CellsPerUnit;

    private readonly MapDetail _shapes;
    private readonly short[] _middles = new short[Columns * Rows];

    /// <summary>Whether a coast or a border between countries runs through a cell.</summary>
    private readonly bool[] _isParted = new bool[Columns * Rows];
    private readonly int[] _starts = new int[Columns * Rows + 1];
    private readonly Line[] _lines;

    public LandIndex(MapDetail shapes)
    {
        _shapes = shapes;
        Line[] lines = [];
        Parallel.Invoke(FillMiddles, () => lines = SortLines());
        _lines = lines;
    }

    /// <returns>The world index of a province, <see cref="MapBorder.Water"/> or <see cref="MapBorder.PlainLand"/>.</returns>
    public int OwnerAt(Vector2 point) => Find(point, isAboutCountries: false);

    /// <summary>Like <see cref="OwnerAt"/>, for whoever only asks for the country: away from its borders, it answers much sooner.</summary>
    /// <returns>Any province of the country there.</returns>
    public int CompatriotAt(Vector2 point) => Find(point, isAboutCountries: true);

    private int Find(Vector2 point, bool isAboutCountries)
    {
        if (!MapProjection.Frame.Contains(point))
            return MapBorder.Water;

        var (column, row) = (Column(point.X), Row(point.Y));
        var cell = row * Columns + column;
        int owner = _middles[cell];
        if (isAboutCountries && !_isParted[cell])
            return owner;

        var middle = Middle(column, row);
        var (wayX, wayY) = ((double)point.X - middle.X, (double)point.Y - middle.Y);
        var nearest = 0.0;
        var points = _shapes.Points;
        foreach (ref readonly var line in _lines.AsSpan(_starts[cell].._starts[cell + 1]))
        {
            if (isAboutCountries && line.IsWithinCountry)
                continue;

            var edges = points.Slice(line.Start, line.Edges + 1);
            var to = edges[^1];
            var isToLeft = IsLeft(to);
            for (var i = edges.Length - 2; i >= 0; i--)
            {
                // Does the edge cross the line from the middle to the point, and how far from the point?
                var (from, end, isEndLeft) = (edges[i], to, isToLeft);
                (to, isToLeft) = (from, IsLeft(from));
                if (isToLeft == isEndLeft)
                    continue;

                var pointSide = Cross(from, end, point);
                var middleSide = Cross(from, end, middle);
                if (pointSide > 0 == middleSide > 0)
                    continue;

                var closeness = middleSide / (middleSide - pointSide);
                if (closeness <= nearest)
                    continue;
                nearest = closeness;
                owner = pointSide > 0 ? line.Left : line.Right;
            }
        }

        return owner;

        bool IsLeft(Vector2 place) => wayX * ((double)place.Y - middle.Y) - wayY * ((double)place.X - middle.X) > 0;
    }

    private static int Column(float x) => Inside((int)((x - MapProjection.Left) * CellsPerUnit), Columns);

    private static int Row(float y) => Inside((int)((y - MapProjection.Bottom) * CellsPerUnit), Rows);

    /// <summary>Code that is compiled ahead of time would call Math.Clamp each time, and the index asks it a million times.</summary>
    private static int Inside(int cell, int count) => cell < 0 ? 0 : cell < count ? cell : count - 1;

    private static Vector2 Middle(int column, int row) =>
        new(MapProjection.Left + (column + 0.5f) / CellsPerUnit, MapProjection.Bottom + (row + 0.5f) / CellsPerUnit);

    /// <summary>Above 0 when the point lies on the left of the line. Floats would round points on a border to either side.</summary>
    private static double Cross(Vector2 from, Vector2 to, Vector2 point) =>
        ((double)to.X - from.X) * ((double)point.Y - from.Y) - ((double)to.Y - from.Y) * ((double)point.X - from.X);

    private Line[] SortLines()
    {
        // For each cell the last line that was found, and for each line the one before it in its cell.
        var last = new int[_middles.Length];
        Array.Fill(last, -1);
        var lines = new List<(Line Line, int Before)>(_shapes.Points.Length / 4);
        foreach (ref readonly var border in _shapes.Borders)
        {
            var points = _shapes.PointsOf(border);
            var from = CellAt(points[0]);
            for (var i = 1; i < points.Length; i++)
            {
                var to = CellAt(points[i]);
                var (left, right) = from.Column < to.Column ? (from.Column, to.Column) : (to.Column, from.Column);
                var (bottom, top) = from.Row < to.Row ? (from.Row, to.Row) : (to.Row, from.Row);
                for (var row = bottom; row <= top; row++)
                    for (var column = left; column <= right; column++)
                        Add(row * Columns + column, border, border.Start + i - 1);

                from = to;
            }
        }

        var sorted = new Line[lines.Count];
        var count = 0;
        for (var cell = 0; cell < last.Length; cell++)
        {
            _starts[cell] = count;
            for (var line = last[cell]; line >= 0; line = lines[line].Before)
                sorted[count++] = lines[line].Line;
        }

        _starts[^1] = count;
        return sorted;

        void Add(int cell, in MapBorder border, int edge)
        {
            ref var known = ref last[cell];
            if (known >= 0)
            {
                ref var line = ref CollectionsMarshal.AsSpan(lines)[known].Line;
                if (line.Start + line.Edges == edge)
                {
                    line.Edges++;
                    return;
                }
            }

            var isWithinCountry = border.Kind == BorderKind.Province;
            lines.Add((new Line(edge, (short)border.Left, (short)border.Right, isWithinCountry) { Edges = 1 }, known));
            known = lines.Count - 1;
            _isParted[cell] |= !isWithinCountry;
        }
    }

    /// <summary>Along each row of middles, the land behind a border has all middles up to the next border.</summary>
    private void FillMiddles()
    {
        const short nobodyYet = short.MinValue;
        var crossings = new float[_middles.Length];
        Array.Fill(_middles, nobodyYet);

        foreach (ref readonly var border in _shapes.Borders)
        {
            var points = _shapes.PointsOf(border);
            for (var i = 1; i < points.Length; i++)
            {
                var upwards = points[i - 1].Y < points[i].Y;
                var (low, high) = upwards ? (points[i - 1], points[i]) : (points[i], points[i - 1]);
                var first = (int)Math.Ceiling((low.Y - MapProjection.Bottom) * CellsPerUnit - 0.5f);
                for (var row = Math.Max(first, 0); row < Rows; row++)
                {
                    var y = Middle(0, row).Y;
                    if (y >= high.Y)
                        break;

                    var x = low.X + (y - low.Y) / (high.Y - low.Y) * (high.X - low.X);
                    var column = (int)Math.Ceiling((x - MapProjection.Left) * CellsPerUnit - 0.5f);
                    if (column >= Columns)
                        continue;

                    var cell = row * Columns + Math.Max(column, 0);
                    if (_middles[cell] != nobodyYet && crossings[cell] > x)
                        continue;
                    crossings[cell] = x;
                    _middles[cell] = (short)(upwards ? border.Right : border.Left);
                }
            }
        }

        for (var row = 0; row < Rows; row++)
        {
            short owner = MapBorder.Water;
            foreach (ref var middle in _middles.AsSpan(row * Columns, Columns))
                middle = owner = middle == nobodyYet ? owner : middle;
        }
    }

    private static (int Column, int Row) CellAt(Vector2 point) => (Column(point.X), Row(point.Y));

    /// <summary>The piece of a border that runs through a cell.</summary>
    /// <param name="Start">Where its first edge starts among the points of the shapes; each edge ends where the next one starts.</param>
    private record struct Line(int Start, short Left, short Right, bool IsWithinCountry)
    {
        public ushort Edges { get; set; }
    }
}
