using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using Geography;

namespace Client.Map.Ground;

/// <summary>Knows where the sea is narrow, as in fjords and in the mouths of rivers.</summary>
internal sealed class Narrows
{
    /// <summary>Units of the map. From where wider water looks narrow, coasts have hardly a line.</summary>
    private const float Widest = 0.25f;

    /// <summary>For each point of the coasts, the width of the water before the piece that ends there: 255 is the widest.</summary>
    private readonly byte[] _widths;

    public Narrows(MapDetail detail)
    {
        var starts = new int[Cells.Count + 1];
        var points = 0;
        FollowCoasts(detail, (end, from, to) =>
        {
            points = Math.Max(points, end + 1);
            foreach (var cell in new Cells(from, to))
                starts[cell]++;
        });

        // For now each start is the end of its cell. It moves back by one with each piece that is filled in.
        for (var cell = 1; cell < starts.Length; cell++)
            starts[cell] += starts[cell - 1];

        var pieces = new Pieces(starts);
        FollowCoasts(detail, (_, from, to) =>
        {
            foreach (var cell in new Cells(from, to))
                pieces.Set(--starts[cell], from, to);
        });

        _widths = new byte[points];
        FollowCoasts(detail, (end, from, to) => _widths[end] = (byte)(pieces.WidthBefore(from, to) / Widest * byte.MaxValue));
    }

    /// <param name="end">The number of the point at which a piece of the coast ends.</param>
    public bool IsNarrower(int end, float width) => _widths[end] < Math.Min(width / Widest, 1) * byte.MaxValue;

    /// <summary>Tells of each piece the number of its last point, and both its ends, with the water on the right.</summary>
    private static void FollowCoasts(MapDetail detail, Action<int, Vector2, Vector2> tell)
    {
        foreach (ref readonly var coast in detail.BordersOf(BorderKind.Coast))
        {
            var points = detail.PointsOf(coast);
            for (var i = 1; i < points.Length; i++)
            {
                if (coast.Right == MapBorder.Water)
                    tell(coast.Start + i, points[i - 1], points[i]);
                else
                    tell(coast.Start + i, points[i], points[i - 1]);
            }
        }
    }

    /// <summary>The pieces of all coasts, cell by cell.</summary>
    /// <param name="starts">Where those of each cell start.</param>
    private sealed class Pieces(int[] starts)
    {
        private readonly float[] _fromX = Room(starts);
        private readonly float[] _fromY = Room(starts);
        private readonly float[] _toX = Room(starts);
        private readonly float[] _toY = Room(starts);

        public void Set(int place, Vector2 from, Vector2 to) =>
            (_fromX[place], _fromY[place], _toX[place], _toY[place]) = (from.X, from.Y, to.X, to.Y);

        /// <summary>Looks from the middle of a piece straight over the water. Four pieces at once, or it would take too long.</summary>
        public float WidthBefore(Vector2 from, Vector2 to)
        {
            var (middle, way) = ((from + to) / 2, Vector2.Normalize(to - from));
            var (middleX, middleY) = (Vector128.Create(middle.X), Vector128.Create(middle.Y));
            var itself = Vector128.Create(Widest / byte.MaxValue);
            var width = Vector128.Create(Widest);
            foreach (var cell in new Cells(middle, middle + new Vector2(way.Y, -way.X) * Widest))
            {
                // The last ones may lie in the next cell, which does no harm.
                for (var i = starts[cell]; i < starts[cell + 1]; i += Vector128<float>.Count)
                {
                    var (x, y) = (At(_fromX, i) - middleX, At(_fromY, i) - middleY);
                    var (side, ahead) = (x * way.X + y * way.Y, x * way.Y - y * way.X);
                    (x, y) = (At(_toX, i) - middleX, At(_toY, i) - middleY);
                    var (otherSide, otherAhead) = (x * way.X + y * way.Y, x * way.Y - y * way.X);
                    var distance = (ahead * otherSide - otherAhead * side) / (otherSide - side);
                    var isBefore =
                        Vector128.LessThanOrEqual(side * otherSide, Vector128<float>.Zero) & Vector128.GreaterThan(distance, itself);
                    width = Vector128.ConditionalSelect(isBefore, Vector128.Min(width, distance), width);
                }
            }

            return Math.Min(Math.Min(width[0], width[1]), Math.Min(width[2], width[3]));
        }

        private static float[] Room(int[] starts) => new float[starts[^1] + Vector128<float>.Count];

        private static Vector128<float> At(float[] all, int place) =>
            Vector128.LoadUnsafe(ref MemoryMarshal.GetArrayDataReference(all), (nuint)place);
    }

    /// <summary>The cells of the map around a line. Those that lie far apart may share a number, which only takes a little time.</summary>
    private ref struct Cells
    {
        public const int Count = Columns * Rows;

        private const int Columns = 512;
        private const int Rows = 256;

        private readonly int _left;
        private readonly int _right;
        private readonly int _top;
        private int _column;
        private int _row;

        public Cells(Vector2 one, Vector2 other)
        {
            var (low, high) = (Vector2.Min(one, other) / Widest, Vector2.Max(one, other) / Widest);
            (_left, _right) = ((int)MathF.Floor(low.X), (int)MathF.Floor(high.X));
            (_row, _top) = ((int)MathF.Floor(low.Y), (int)MathF.Floor(high.Y));
            _column = _left - 1;
        }

        public readonly int Current => (_row & Rows - 1) * Columns + (_column & Columns - 1);

        public readonly Cells GetEnumerator() => this;

        public bool MoveNext()
        {
            if (_column++ < _right)
                return true;

            _column = _left;
            return _row++ < _top;
        }
    }
}
