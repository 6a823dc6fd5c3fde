using System.Numerics;
using Geography;
using Geography.Files;
using NetTopologySuite.Geometries;

namespace MapBuilder;

/// <summary>Finds the largest upright box on a country's land that has the proportions of its name.</summary>
internal static class LabelPlaces
{
    /// <summary>Width of a capital letter with its gap, as a multiple of the line's height.</summary>
    private const double LetterWidth = 0.75;

    /// <summary>The name may shrink to this share of its size to leave room for the capital.</summary>
    private const double LeastShare = 0.6;

    public static MapLabelPlace Find(string name, Polygon land, Coordinate? capital)
    {
        var (height, place) = Largest(name, land);
        if (capital is null)
            return place;

        // On small countries, the sign of the capital is about as large as a letter.
        var sign = Projecting.Factory.CreatePoint(capital).Buffer(height * 0.7 * MapGrid.StepsPerUnit, quadrantSegments: 1);
        var free = Largest(name, Borders.Polygons(land.Difference(sign.Envelope)).MaxBy(part => part.Area)!);
        var found = free.LineHeight > height * LeastShare ? free.Place : place;

        // The sign of its capital takes the middle of its land. A little to the east, the name still has room beside it from far away.
        return name == "Ivory Coast" ? found with { Position = found.Position + new Vector2(0.2f, -0.1f) } : found;
    }

    private static (double LineHeight, MapLabelPlace Place) Largest(string name, Polygon land) => Shapes(name)
        .Select(shape => Find(shape.Width, shape.Height, land))
        .MaxBy(place => place.LineHeight);

    /// <summary>A name of several words may stand in two lines.</summary>
    private static IEnumerable<(double Width, double Height)> Shapes(string name)
    {
        yield return (name.Length * LetterWidth, 1);
        for (var gap = name.IndexOf(' '); gap >= 0; gap = name.IndexOf(' ', gap + 1))
            yield return (Math.Max(gap, name.Length - gap - 1) * LetterWidth, 2);
    }

    private static (double LineHeight, MapLabelPlace Place) Find(double width, double height, Polygon land)
    {
        // Scaled so that the box becomes a square. The best place is then the point with the largest distance to all borders, where the
        // distance is the larger one of x and y.
        var edges = Edges(land, width, height);
        var bounds = land.EnvelopeInternal;
        var (left, bottom) = (bounds.MinX / width, bounds.MinY / height);
        var (right, top) = (bounds.MaxX / width, bounds.MaxY / height);
        var size = Math.Min(right - left, top - bottom) / 2;

        var open = new PriorityQueue<Cell, double>();
        var best = (Distance: double.NegativeInfinity, X: 0.0, Y: 0.0);
        for (var x = left + size / 2; x < right + size / 2; x += size)
        {
            for (var y = bottom + size / 2; y < top + size / 2; y += size)
                Open(new Cell(x, y, size / 2));
        }

        while (open.TryDequeue(out var cell, out var promise) && -promise > best.Distance * 1.01)
        {
            var half = cell.Half / 2;
            Open(new Cell(cell.X - half, cell.Y - half, half));
            Open(new Cell(cell.X + half, cell.Y - half, half));
            Open(new Cell(cell.X - half, cell.Y + half, half));
            Open(new Cell(cell.X + half, cell.Y + half, half));
        }

        // The largest box may stand far to one side; a slightly smaller one nearer to the middle looks better. Letters higher than this are
        // never written, so the largest countries have a wide choice.
        const double highestLetters = 4;
        var enough = Math.Min(best.Distance * 0.85, highestLetters / 2 * MapGrid.StepsPerUnit);
        const int steps = 20;
        var middle = land.Centroid;
        for (var step = 0; step < steps; step++)
        {
            var share = step / (double)steps;
            var (x, y) = (middle.X / width * (1 - share) + best.X * share, middle.Y / height * (1 - share) + best.Y * share);
            var distance = Distance(edges, x, y);
            if (distance < enough)
                continue;
            best = (distance, x, y);
            break;
        }

        var lineHeight = best.Distance * 2 / MapGrid.StepsPerUnit;
        var position = MapGrid.ToMap((int)(best.X * width), (int)(best.Y * height));
        return (lineHeight, new MapLabelPlace(position, (float)(lineHeight * width), (float)(lineHeight * height)));

        void Open(Cell cell)
        {
            var distance = Distance(edges, cell.X, cell.Y);
            if (distance > best.Distance)
                best = (distance, cell.X, cell.Y);
            if (distance + cell.Half > Math.Max(best.Distance * 1.01, 0))
                open.Enqueue(cell, -(distance + cell.Half));
        }
    }

    private static (double X1, double Y1, double X2, double Y2)[] Edges(Polygon land, double width, double height) =>
    [
        .. from ring in land.Holes.Prepend(land.Shell)
           let points = ring.Coordinates
           from i in Enumerable.Range(1, points.Length - 1)
           select (points[i - 1].X / width, points[i - 1].Y / height, points[i].X / width, points[i].Y / height),
    ];

    /// <summary>Half the side of the largest square around a point, below 0 outside the land.</summary>
    private static double Distance((double X1, double Y1, double X2, double Y2)[] edges, double x, double y)
    {
        var inside = false;
        var nearest = double.MaxValue;
        foreach (var edge in edges)
        {
            var (fromX, fromY) = (edge.X1 - x, edge.Y1 - y);
            var (dx, dy) = (edge.X2 - edge.X1, edge.Y2 - edge.Y1);
            if (fromY > 0 != fromY + dy > 0 && fromX - fromY * dx / dy > 0)
                inside = !inside;

            // The larger of both distances is smallest at an end of the line, where one of them is 0, or where both are equal.
            var closest = Math.Min(At(0), At(1));
            closest = Math.Min(closest, Math.Min(At(-fromX / dx), At(-fromY / dy)));
            closest = Math.Min(closest, Math.Min(At((fromY - fromX) / (dx - dy)), At((-fromY - fromX) / (dx + dy))));
            nearest = Math.Min(nearest, closest);

            double At(double share) => share is >= 0 and <= 1
                ? Math.Max(Math.Abs(fromX + share * dx), Math.Abs(fromY + share * dy))
                : double.MaxValue;
        }

        return inside ? nearest : -nearest;
    }

    private readonly record struct Cell(double X, double Y, double Half);
}
