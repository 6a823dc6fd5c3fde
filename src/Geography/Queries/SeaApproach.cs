/*
 * Links a free point of the sea to a cell whose waypoint a ship can reach in a straight line. Find
 * tries the point's own cell first, then searches breadth-first over a fine grid centred on the
 * point, moving only where IsWater finds no land. The returned points begin at the asked point and
 * stop short of the waypoint, which the caller adds from the cell.
 */
using System.Numerics;
using Geography.Files;

namespace Geography.Queries;

/// <summary>The way between any point of the sea and a waypoint nearby, also out of a winding bay.</summary>
internal sealed class SeaApproach(SeaData sea, Lazy<LandIndex> land)
{
    /// <summary>Half the side of the square that is searched, in steps of <see cref="Step"/>.</summary>
    private const int Reach = 40;

    private const float Step = 0.1f;

    /// <returns>Null on land, in lakes and where no ship can get out.</returns>
    public (List<Vector2> Points, int Cell)? Find(Vector2 point)
    {
        if (!MapProjection.Frame.Contains(point) || land.Value.OwnerAt(point) != MapBorder.Water)
            return null;

        var cell = SeaData.CellAt(point);
        if (sea.Links[cell] != 0 && IsWater(point, sea.Waypoint(cell)))
            return ([point], cell);

        // The square has 81 by 81 places, 4 units to each side of the point, which sits in the
        // middle.
        const int side = Reach * 2 + 1;
        var before = new int[side * side];
        var start = Reach * side + Reach;
        // Entries hold the previous place plus one, so 0 means not yet seen; the start needs a
        // value too, or the search would enter it again.
        before[start] = start + 1;
        var open = new Queue<int>([start]);
        while (open.TryDequeue(out var place))
        {
            var here = At(place);
            cell = SeaData.CellAt(here);
            if (sea.Links[cell] != 0 && Vector2.Distance(here, sea.Waypoint(cell)) < Step * 1.5f && IsWater(here, sea.Waypoint(cell)))
                return (Way(place), cell);

            foreach (var (x, y) in SeaData.Neighbours)
            {
                var (column, row) = (place % side + x, place / side + y);
                if (column is < 0 or >= side || row is < 0 or >= side || before[row * side + column] != 0)
                    continue;

                var next = row * side + column;
                if (!IsWater(here, At(next)))
                    continue;
                before[next] = place + 1;
                open.Enqueue(next);
            }
        }

        return null;

        Vector2 At(int place) => point + new Vector2(place % side - Reach, place / side - Reach) * Step;

        List<Vector2> Way(int end)
        {
            var way = new List<Vector2>();
            // Walks back from the end, so the points need reversing; the exact point stands in for
            // the start.
            for (var place = end; place != start; place = before[place] - 1)
                way.Add(At(place));
            way.Add(point);
            way.Reverse();
            return way;
        }
    }

    private bool IsWater(Vector2 from, Vector2 to)
    {
        const float step = 0.05f;
        var steps = (int)MathF.Ceiling(Vector2.Distance(from, to) / step);
        // The first end is not sampled, since callers have already found it to be water; equal
        // ends take no samples and pass.
        for (var i = 1; i <= steps; i++)
        {
            if (land.Value.OwnerAt(Vector2.Lerp(from, to, i / (float)steps)) != MapBorder.Water)
                return false;
        }

        return true;
    }
}
