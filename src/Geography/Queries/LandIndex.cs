using System.Numerics;

namespace Geography.Queries;

/// <summary>
/// Answers at once whose land a point is. The map is cut into cells; each knows the owner of its middle and the few
/// border edges that run through it. From the middle to the point, the last border crossed decides.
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
    private readonly Edge[] _edges;

    public LandIndex(MapDetail shapes)
    {
        _shapes = shapes;
        Edge[] edges = [];
        Parallel.Invoke(FillMiddles, () => edges = SortEdges());
        _edges = edges;
    }

    /// <returns>The world index of a province, <see cref="MapBorder.Water"/> or <see cref="MapBorder.PlainLand"/>.</returns>
    public int OwnerAt(Vector2 point)
    {
        if (!MapProjection.Frame.Contains(point))
            return MapBorder.Water;

        var (column, row) = (Column(point.X), Row(point.Y));
        var cell = row * Columns + column;
        var middle = Middle(column, row);
        int owner = _middles[cell];
        var nearest = 0.0;
        var points = _shapes.Points;
        foreach (var edge in _edges.AsSpan(_starts[cell].._starts[cell + 1]))
        {
            // Does the edge cross the line from the middle to the point, and how far from the point?
            var (from, to) = (points[edge.Start], points[edge.Start + 1]);
            if (Cross(middle, point, from) > 0 == Cross(middle, point, to) > 0)
                continue;

            var pointSide = Cross(from, to, point);
            var middleSide = Cross(from, to, middle);
            if (pointSide > 0 == middleSide > 0)
                continue;

            var closeness = middleSide / (middleSide - pointSide);
            if (closeness <= nearest)
                continue;
            nearest = closeness;
            owner = pointSide > 0 ? edge.Left : edge.Right;
        }

        return owner;
    }

    /// <summary>Like <see cref="OwnerAt"/>, for whoever only asks for the country: away from its borders, it answers much sooner.</summary>
    /// <returns>Any province of the country there.</returns>
    public int CompatriotAt(Vector2 point)
    {
        if (!MapProjection.Frame.Contains(point))
            return MapBorder.Water;

        var cell = Row(point.Y) * Columns + Column(point.X);
        return _isParted[cell] ? OwnerAt(point) : _middles[cell];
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

    private int CountEdges()
    {
        foreach (ref readonly var border in _shapes.Borders)
        {
            var points = _shapes.PointsOf(border);
            var from = CellAt(points[0]);
            foreach (var point in points[1..])
            {
                var to = CellAt(point);
                if (from == to)
                {
                    _starts[to.Row * Columns + to.Column]++;
                    continue;
                }

                var (left, right) = from.Column < to.Column ? (from.Column, to.Column) : (to.Column, from.Column);
                var (bottom, top) = from.Row < to.Row ? (from.Row, to.Row) : (to.Row, from.Row);
                for (var row = bottom; row <= top; row++)
                {
                    for (var column = left; column <= right; column++)
                        _starts[row * Columns + column]++;
                }

                from = to;
            }
        }

        // For now each start is the end of its cell. It moves back by one with each edge that is filled in.
        var total = 0;
        for (var cell = 0; cell < _starts.Length; cell++)
            _starts[cell] = total += _starts[cell];
        return total;
    }

    private Edge[] SortEdges()
    {
        var edges = new Edge[CountEdges()];
        foreach (ref readonly var border in _shapes.Borders)
        {
            var points = _shapes.PointsOf(border);
            var edge = new Edge(border.Start, (short)border.Left, (short)border.Right);
            var from = CellAt(points[0]);
            foreach (var point in points[1..])
            {
                var to = CellAt(point);
                var (left, right) = from.Column < to.Column ? (from.Column, to.Column) : (to.Column, from.Column);
                var (bottom, top) = from.Row < to.Row ? (from.Row, to.Row) : (to.Row, from.Row);
                for (var row = bottom; row <= top; row++)
                {
                    for (var column = left; column <= right; column++)
                    {
                        edges[--_starts[row * Columns + column]] = edge;
                        _isParted[row * Columns + column] |= border.Kind != BorderKind.Province;
                    }
                }

                edge = edge with { Start = edge.Start + 1 };
                from = to;
            }
        }

        return edges;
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

    /// <param name="Start">Where the edge starts among the points of the shapes; it ends at the next one.</param>
    private readonly record struct Edge(int Start, short Left, short Right);
}
