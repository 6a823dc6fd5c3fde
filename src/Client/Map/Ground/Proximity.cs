/*
 * Keeps for each pixel of a tile the squared distance to the nearest piece touched so far, and the
 * mark passed with that piece. Touch is called for each piece, then a Reader walks the tile once,
 * yields the pixels within reach and sets the distances back behind it, so the next line starts
 * fresh. Marks stay, as they count only where a distance was written since.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Client.Map.Ground;

/// <summary>For each pixel of a tile, the distance to the nearest border, and which one that is.</summary>
internal sealed class Proximity
{
    /// <summary>
    /// Must be at least 4, and its square a multiple of 8, or the groups of pixels below would run
    /// over the end.
    /// </summary>
    private const int Side = GroundTile.Side;

    private static readonly Vector128<float> Steps = Vector128.Create(0f, 1, 2, 3);

    private readonly float[] _distances = new float[Side * Side];
    private readonly int[] _parted = new int[Side * Side];

    /// <summary>The distances of the pixels that are being read.</summary>
    private readonly float[] _block = new float[Vector256<float>.Count];

    /// <summary>
    /// Zeros would count as nearer than any piece.
    /// </summary>
    public Proximity() => Array.Fill(_distances, float.MaxValue);

    /// <summary>Notes for all pixels near a border the distance to it, and the lands on both sides.</summary>
    public void Touch(Vector2 from, Vector2 to, Vector2 low, Vector2 high, float reach, int sides)
    {
        var along = to - from;
        var length = along.Length();
        // A piece without length gets 0, so its distance is measured to its single point.
        var perLength = length > 0 ? 1 / (length * length) : 0;
        // Pixels are measured at their centres: with low.Y at 10 and a reach of 3, the first row
        // is 7, whose centre is 7.5.
        var firstRow = Math.Max((int)MathF.Ceiling(low.Y - reach - 0.5f), 0);
        var endRow = Math.Min((int)MathF.Floor(high.Y + reach + 0.5f), Side);
        var firstColumn = Math.Max((int)MathF.Ceiling(low.X - reach - 0.5f), 0);
        var endColumn = Math.Min((int)MathF.Floor(high.X + reach + 0.5f), Side);
        var isLong = endColumn - firstColumn > 8 && MathF.Abs(along.Y) > 0.01f;
        var lean = isLong ? along.X / along.Y : 0;
        // Half the width of the slanted band within a row: for along (40, 30) and a reach of 3 it
        // is 3 * 50 / 30 = 5. Nearly level pieces are left out, as this would grow without bound.
        var half = isLong ? reach * length / MathF.Abs(along.Y) : 0;
        var allSides = Vector128.Create(sides);
        ref var nearness = ref MemoryMarshal.GetArrayDataReference(_distances);
        ref var partedByAll = ref MemoryMarshal.GetArrayDataReference(_parted);
        for (var row = firstRow; row < endRow; row++)
        {
            var down = row + 0.5f - from.Y;
            var (start, end) = (firstColumn, endColumn);
            if (isLong)
            {
                var middle = from.X + down * lean;
                start = Math.Max(start, (int)MathF.Ceiling(middle - half - 0.5f));
                end = Math.Min(end, (int)MathF.Floor(middle + half + 0.5f));
            }

            // Four pixels at a time. The last four of a row start early enough to stay in it.
            for (var column = start; column < end; column += 4)
            {
                var first = Math.Min(column, Side - 4);
                var across = Vector128.Create(first + 0.5f - from.X) + Steps;
                var share = (across * along.X + Vector128.Create(down * along.Y)) * perLength;
                // Holding the share between 0 and 1 measures pixels beyond an end to that end.
                share = Vector128.Min(Vector128.Max(share, Vector128<float>.Zero), Vector128<float>.One);
                var x = across - share * along.X;
                var y = Vector128.Create(down) - share * along.Y;
                var distances = x * x + y * y;
                var place = (nuint)(row * Side + first);
                var known = Vector128.LoadUnsafe(ref nearness, place);
                // On a tie the piece touched first keeps its mark.
                var isNearer = Vector128.LessThan(distances, known);
                if (isNearer == Vector128<float>.Zero)
                    continue;

                // A group may hold pixels beyond reach; they are stored too, and the Reader passes
                // over them.
                Vector128.Min(distances, known).StoreUnsafe(ref nearness, place);
                Vector128.ConditionalSelect(
                    isNearer.AsInt32(), allSides, Vector128.LoadUnsafe(ref partedByAll, place)).StoreUnsafe(ref partedByAll, place);
            }
        }
    }

    /// <summary>Goes to the next pixel near a border, and clears those it has passed.</summary>
    /// <param name="reach">Pixels farther off are passed over.</param>
    public Reader Read(float reach) => new(this, reach);

    /// <summary>
    /// Readers of one Proximity share its block of roots, so only one may run at a time.
    /// </summary>
    public ref struct Reader(Proximity all, float reach)
    {
        private readonly Vector256<float> _farthest = Vector256.Create(reach * reach);
        private readonly Vector256<float> _untouched = Vector256.Create(float.MaxValue);
        private int _next;
        /// <summary>
        /// One bit for each pixel of the current block that is still to be returned.
        /// </summary>
        private uint _near;

        public int Place { get; private set; }

        public readonly float Distance => all._block[Place % Vector256<float>.Count];

        public readonly int Parted => all._parted[Place];

        public bool MoveNext()
        {
            ref var distances = ref MemoryMarshal.GetArrayDataReference(all._distances);
            while (_near == 0)
            {
                if (_next == Side * Side)
                    return false;

                var block = Vector256.LoadUnsafe(ref distances, (nuint)_next);
                // A block with any touched pixel is reset even if none lies within reach. Its
                // roots are saved before that, for Distance.
                if (block != _untouched)
                {
                    _near = Vector256.LessThan(block, _farthest).ExtractMostSignificantBits();
                    Vector256.Sqrt(block).CopyTo(all._block);
                    _untouched.StoreUnsafe(ref distances, (nuint)_next);
                }

                _next += Vector256<float>.Count;
            }

            // With _next at 24 and bits 2 and 5 set, this gives 18, and 21 on the next call, as
            // the line below drops the lowest bit.
            Place = _next - Vector256<float>.Count + BitOperations.TrailingZeroCount(_near);
            _near &= _near - 1;
            return true;
        }
    }
}
