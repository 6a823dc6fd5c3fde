using Geography.Files;
using NetTopologySuite.Geometries;

namespace MapBuilder;

/// <summary>
/// Gives lakes and rivers small bays and round corners. Their source is coarser than that of the borders beside them: they would look cut
/// out with scissors.
/// </summary>
internal static class Shores
{
    /// <summary>How far a bay reaches into the land or the lake at most, as a share of its width.</summary>
    private const double Depth = 0.17;

    /// <summary>The width of the smallest bays.</summary>
    private const double SmallestBay = 0.03 * MapGrid.StepsPerUnit;

    private const int Rounds = 4;

    public static Geometry Refine(Geometry lakes)
    {
        var random = new Random(1);
        return Projecting.Mend(Projecting.Round(Projecting.Reshape(lakes, shore => Refine(shore, SmallestBay, random))));
    }

    /// <returns>A line without its ends.</returns>
    public static IEnumerable<Coordinate> Refine(Coordinate[] shore, double smallestBay, Random random)
    {
        for (var round = 0; round < Rounds; round++)
            shore = [.. WithBays(shore, smallestBay, random)];

        return WithRoundCorners(shore);
    }

    private static IEnumerable<Coordinate> WithBays(Coordinate[] shore, double smallest, Random random)
    {
        for (var i = 1; i < shore.Length; i++)
        {
            var (from, to) = (shore[i - 1], shore[i]);
            yield return from;
            if (from.Distance(to) < smallest)
                continue;

            var depth = Depth * (2 * random.NextDouble() - 1);
            var middle = Between(from, to, 0.5);
            yield return new Coordinate(middle.X + depth * (to.Y - from.Y), middle.Y - depth * (to.X - from.X));
        }

        yield return shore[^1];
    }

    private static IEnumerable<Coordinate> WithRoundCorners(Coordinate[] shore)
    {
        for (var i = 1; i < shore.Length; i++)
        {
            yield return Between(shore[i - 1], shore[i], 0.25);
            yield return Between(shore[i - 1], shore[i], 0.75);
        }
    }

    private static Coordinate Between(Coordinate from, Coordinate to, double share) =>
        new(from.X + share * (to.X - from.X), from.Y + share * (to.Y - from.Y));
}
