using NetTopologySuite.Algorithm;
using NetTopologySuite.Geometries;

namespace MapBuilder;

/// <summary>Knows where all borders run, and lets one take another way only if it meets no other there.</summary>
internal sealed class EdgeIndex
{
    /// <summary>In steps of the grid.</summary>
    private const int CellSize = 256;

    private readonly Dictionary<(int Column, int Row), List<(Coordinate From, Coordinate To)>> _cells = [];

    public void Add(Coordinate from, Coordinate to)
    {
        foreach (var cell in Cells(new Envelope(from, to)))
        {
            if (!_cells.TryGetValue(cell, out var edges))
                _cells.Add(cell, edges = []);
            edges.Add((from, to));
        }
    }

    /// <param name="old">Edges that were added in this direction.</param>
    /// <param name="other">Begins and ends at the same points.</param>
    /// <returns>False, and nothing changes, when something lies between both ways.</returns>
    public bool TryReplace(List<Coordinate> old, List<Coordinate> other)
    {
        if (!IsFree(old, other))
            return false;

        foreach (var (from, to) in Edges(old))
        {
            foreach (var cell in Cells(new Envelope(from, to)))
                _cells[cell].Remove((from, to));
        }

        foreach (var (from, to) in Edges(other))
            Add(from, to);
        return true;
    }

    /// <inheritdoc cref="TryReplace"/>
    public bool IsFree(List<Coordinate> old, List<Coordinate> other)
    {
        var (oldEdges, otherEdges) = (Edges(old), Edges(other));
        for (var i = 0; i < otherEdges.Length; i++)
        {
            if (otherEdges[i].From.Equals2D(otherEdges[i].To) || otherEdges.Take(i).Any(edge => Meet(edge, otherEdges[i])))
                return false;
        }

        Coordinate[] between = [.. old, .. other.AsEnumerable().Reverse().Skip(1)];
        var bounds = new Envelope(between);
        return !Cells(bounds)
            .SelectMany(cell => _cells.GetValueOrDefault(cell, []))
            .Any(edge => bounds.Intersects(edge.From, edge.To)
                && !oldEdges.Contains(edge)
                && (IsBetween(edge.From) || IsBetween(edge.To) || otherEdges.Any(way => Meet(edge, way))));

        bool IsBetween(Coordinate point) =>
            !point.Equals2D(old[0]) && !point.Equals2D(old[^1]) && PointLocation.IsInRing(point, between);
    }

    private static (Coordinate From, Coordinate To)[] Edges(List<Coordinate> line) => [.. line.Zip(line.Skip(1))];

    /// <summary>Whether two edges have more in common than one end.</summary>
    private static bool Meet((Coordinate From, Coordinate To) one, (Coordinate From, Coordinate To) other)
    {
        var (from, to) = (Side(one, other.From), Side(one, other.To));
        if (from * to > 0 || Side(other, one.From) * Side(other, one.To) > 0)
            return false;
        if (from == 0 && to == 0)
            return new Envelope(one.From, one.To).Intersection(new Envelope(other.From, other.To)) is { IsNull: false, Diameter: > 0 };

        return !one.From.Equals2D(other.From) && !one.From.Equals2D(other.To) && !one.To.Equals2D(other.From) && !one.To.Equals2D(other.To);
    }

    private static int Side((Coordinate From, Coordinate To) edge, Coordinate point) => Math.Sign(
        (edge.To.X - edge.From.X) * (point.Y - edge.From.Y) - (edge.To.Y - edge.From.Y) * (point.X - edge.From.X));

    private static IEnumerable<(int Column, int Row)> Cells(Envelope bounds)
    {
        for (var column = Cell(bounds.MinX); column <= Cell(bounds.MaxX); column++)
        {
            for (var row = Cell(bounds.MinY); row <= Cell(bounds.MaxY); row++)
                yield return (column, row);
        }

        static int Cell(double place) => (int)Math.Floor(place / CellSize);
    }
}
