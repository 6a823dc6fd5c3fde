using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using Geography;

namespace Client.Map.Ground;

/// <summary>
/// The mountains of the world, on land and below the sea, as if the sun shone on them from the north-west. They make land that nobody has
/// explored worth a journey.
/// </summary>
internal sealed class Terrain
{
    /// <summary>The shade of a plain. More is light, less is dark.</summary>
    public const byte Flat = 128;

    /// <summary>Gullies on gullies could leave the range of shades that land can be painted in: they come up to half of this.</summary>
    private const short Steepest = 127;

    private const string Folder = "mountains";
    private const int Side = GroundTile.Side;

    /// <summary>Shares of a cell are counted in so many steps: the difference of two shades, times that, fits into 16 bits.</summary>
    private const int Steps = 1 << BitsOfShare;

    // Sixteen pixels are worked out at once, in 16 bits each, so shifts take the place of divisions. Pixel by pixel, each layer of a tile
    // would take 0.8 ms, forty times as long, and a zoom prepares dozens of tiles for one frame.
    private const int BitsOfShare = 7;

    /// <summary>The depth of gullies is counted in 64 parts.</summary>
    private const int BitsOfGrain = 6;

    /// <summary>It grows with the square of the slope: at 64 shades, they are as deep as the pattern shows them.</summary>
    private const int BitsOfSteepSlope = 6;

    /// <summary>On hills it also grows with the slope itself: by <see cref="Grain.OfHills"/> parts for 16 shades.</summary>
    private const int BitsOfHills = 4;

    /// <summary>The curve that steep slopes follow up to their limit: it ends at half of <see cref="Steepest"/>.</summary>
    private const int BitsOfCurve = 8;

    /// <summary>Plains begin so slowly that some rows share one answer.</summary>
    private const int RowsOfPlains = 4;

    /// <summary>Pixels of a cell up to which it has its full strength. The data is too coarse for a closer look.</summary>
    private const float LargestCell = 5f;
    private const float LeastStrength = 0.5f;

    /// <summary>Each level has half as many cells along a side as the one before.</summary>
    private readonly TerrainLevel[] _levels;
    private readonly Details? _details;

    private Terrain(TerrainLevel[] levels, Details? details = null) => (_levels, _details) = (levels, details);

    public static Terrain Plain
    {
        get
        {
            var cells = new byte[16 * 8 + TerrainLevel.Spare];
            Array.Fill(cells, Flat);
            return new Terrain([new TerrainLevel(cells, 16, 8)]);
        }
    }

    public static Terrain Load()
    {
        TerrainLevel[] levels = [], valleys = [];
        TerrainLevel grain = null!, plains = null!;
        Parallel.Invoke(
            () =>
            {
                var finest = new GreyStrips(Folder);
                var half = new TerrainLevel(finest.Half(), finest.Width / 2, finest.Height / 2);
                levels = [new TerrainLevel(finest), half, half.Half()];
                plains = Valleys.FindPlains(half);
            },
            () => grain = Grain.Make(),
            () => valleys = Valleys.Load());
        return new Terrain(levels, new Details(grain, valleys, plains));
    }

    /// <param name="x">Units of the map from its left edge.</param>
    /// <param name="y">Units of the map from its upper edge.</param>
    public byte At(float x, float y) => _levels[^1].At(x, y);

    /// <summary>Finds the shade of each pixel of a tile.</summary>
    public void Find(GroundTile tile, in Sheet sheet)
    {
        if (tile.Runs is [{ Land: MapBorder.Water }])
            return;

        var zoom = tile.Sheet.Ink.Zoom;
        if (_details is null || zoom <= Valleys.Begin)
        {
            FindMountains(tile, sheet);
            return;
        }

        // From near, plains and low hills get valleys of their own: the data has only smudges for them.
        Span<byte> plains = stackalloc byte[Side / RowsOfPlains * Side];
        var near = Math.Min((zoom - Valleys.Begin) / (Valleys.AreClear - Valleys.Begin), 1);
        Find(tile, sheet, _details.Plains, (short)(Steps * near), plains, RowsOfPlains);
        if (plains.ContainsAnyExcept(Valleys.Everywhere))
            FindMountains(tile, sheet);

        if (plains.ContainsAnyExcept(Flat))
        {
            var level = sheet.Scale < Valleys.AreFine ? 1 : 0;
            var scale = sheet.Scale * Grain.CellsPerUnit / (Valleys.CellsPerUnit >> level);
            Repeat(tile, sheet, _details.Valleys[level], Valleys.Period >> level, scale, (short)(Steps * Valleys.Strength), plains: plains);
        }
    }

    private void FindMountains(GroundTile tile, in Sheet sheet)
    {
        // The finest level whose cells aren't much smaller than a pixel.
        var most = sheet.Scale * 1.5f;
        var level = Array.Find(_levels, level => level.CellsPerUnit <= most) ?? _levels[^1];
        var strength = (short)(Steps * Math.Clamp(LargestCell * level.CellsPerUnit / sheet.Scale, LeastStrength, 1));
        Find(tile, sheet, level, strength, tile.Shades);
        for (var size = 1f; _details is not null && sheet.Scale * size > Grain.Farthest; size /= 2)
            Roughen(tile, sheet, _details.Grain, size);
    }

    /// <param name="rows">Only one of so many is found.</param>
    private static void Find(GroundTile tile, in Sheet sheet, TerrainLevel level, short strength, Span<byte> shades, int rows = 1)
    {
        var step = level.CellsPerUnit / sheet.Scale;
        Span<Stretch> stretches = stackalloc Stretch[Side / Stretch.Length];
        for (var i = 0; i < stretches.Length; i++)
            stretches[i] = new Stretch((tile.Column * Side + i * Stretch.Length + 0.5f - sheet.Phase.X) * step - 0.5f, step, level.Width);

        Fill(shades, level, stretches, (tile.Row * Side + rows / 2f - sheet.Phase.Y) * step - 0.5f, step * rows, strength);
    }

    /// <summary>From near, the slopes get gullies that the data is too coarse for.</summary>
    /// <param name="size">Of the gullies: the nearer the land, the smaller are those that can be seen.</param>
    private static void Roughen(GroundTile tile, in Sheet sheet, TerrainLevel grain, float size)
    {
        var scale = sheet.Scale * size;
        var strength = (short)(Steps * Grain.Strength * Math.Min(2 * (scale / Grain.Farthest - 1), 1));
        var near = Math.Clamp((sheet.Scale - Grain.HillsBegin) / (Grain.HillsAreClear - Grain.HillsBegin), 0, 1);
        var amount = (size == 1 ? Grain.OfPlains : (short)0, (short)(Grain.OfHills * near));
        Repeat(tile, sheet, grain, Grain.Period, scale, strength, amount);
    }

    /// <summary>Changes the shades of a tile with a pattern that has no end.</summary>
    private static void Repeat(
        GroundTile tile,
        in Sheet sheet,
        TerrainLevel pattern,
        int period,
        float scale,
        short strength,
        (short OfPlains, short OfHills)? grain = null,
        ReadOnlySpan<byte> plains = default)
    {
        var step = Grain.CellsPerUnit / scale;
        var (left, top) = (Inside(tile.Column * Side + 0.5f - sheet.Phase.X), Inside(tile.Row * Side + 0.5f - sheet.Phase.Y));
        Span<Stretch> stretches = stackalloc Stretch[Side / Stretch.Length];
        for (var i = 0; i < stretches.Length; i++)
            stretches[i] = new Stretch(left + i * Stretch.Length * step, step, pattern.Width);

        Fill(tile.Shades, pattern, stretches, top, step, strength, grain, plains);

        // The same place in the first pattern.
        float Inside(float pixels) => pixels * step - MathF.Floor(pixels * step / period) * period;
    }

    /// <param name="top">The first row, in cells.</param>
    /// <param name="grain">How much grain there is on flat land and on hills. It changes the shades that are there.</param>
    /// <param name="plains">Where the shades are covered, and not changed.</param>
    private static void Fill(
        Span<byte> shades,
        TerrainLevel level,
        ReadOnlySpan<Stretch> stretches,
        float top,
        float step,
        short strength,
        (short OfPlains, short OfHills)? grain = null,
        ReadOnlySpan<byte> plains = default)
    {
        Span<short> upper = stackalloc short[Side];
        Span<short> lower = stackalloc short[Side];
        var known = -1;
        for (var row = 0; row < shades.Length / Side; row++)
        {
            var (cell, share) = PlaceOf(top + row * step, level.Height);
            if (cell != known)
            {
                if (cell == known + 1 && known >= 0)
                    lower.CopyTo(upper);
                else
                    Read(level, cell, stretches, strength, upper);

                Read(level, cell + 1, stretches, strength, lower);
                known = cell;
            }

            var target = shades.Slice(row * Side, Side);
            if (grain is { } amount)
                Carve(upper, lower, share, amount.OfPlains, amount.OfHills, target);
            else if (!plains.IsEmpty)
                Cover(upper, lower, share, plains.Slice(row / RowsOfPlains * Side, Side), target);
            else
                Mix(upper, lower, share, target);
        }
    }

    private static (int Cell, short Share) PlaceOf(float place, int count)
    {
        var inside = Math.Clamp(place, 0, count - 1.001f);
        return ((int)inside, (short)((inside - (int)inside) * Steps));
    }

    private static void Read(TerrainLevel level, int row, ReadOnlySpan<Stretch> stretches, short strength, Span<short> shades)
    {
        ref var cells = ref MemoryMarshal.GetReference(level.RowAt(row));
        ref var target = ref MemoryMarshal.GetReference(shades);
        var flat = Vector128.Create((short)Flat);
        for (var i = 0; i < stretches.Length; i++)
        {
            ref readonly var stretch = ref stretches[i];
            var (left, right) = Vector128.Widen(
                Vector128.ShuffleNative(Vector128.LoadUnsafe(ref cells, (nuint)stretch.First), stretch.Cells));
            var shade = left.AsInt16() + ((right - left).AsInt16() * stretch.Shares >> BitsOfShare);
            (flat + ((shade - flat) * strength >> BitsOfShare)).StoreUnsafe(ref target, (nuint)(i * Stretch.Length));
        }
    }

    private static void Mix(ReadOnlySpan<short> upper, ReadOnlySpan<short> lower, short share, Span<byte> shades)
    {
        ref var above = ref MemoryMarshal.GetReference(upper);
        ref var below = ref MemoryMarshal.GetReference(lower);
        ref var target = ref MemoryMarshal.GetReference(shades);
        for (nuint column = 0; column < Side; column += (nuint)Vector256<byte>.Count)
            Vector256.Narrow(At(ref above, ref below, column), At(ref above, ref below, column + (nuint)Vector256<short>.Count))
                .AsByte().StoreUnsafe(ref target, column);

        Vector256<short> At(ref short above, ref short below, nuint column) => Between(ref above, ref below, column, share);
    }

    private static Vector256<short> Between(ref short above, ref short below, nuint column, short share)
    {
        var first = Vector256.LoadUnsafe(ref above, column);
        return first + ((Vector256.LoadUnsafe(ref below, column) - first) * share >> BitsOfShare);
    }

    private static void Cover(
        ReadOnlySpan<short> upper, ReadOnlySpan<short> lower, short share, ReadOnlySpan<byte> plains, Span<byte> shades)
    {
        ref var above = ref MemoryMarshal.GetReference(upper);
        ref var below = ref MemoryMarshal.GetReference(lower);
        ref var amounts = ref MemoryMarshal.GetReference(plains);
        ref var target = ref MemoryMarshal.GetReference(shades);
        for (nuint column = 0; column < Side; column += (nuint)Vector256<byte>.Count)
        {
            var (left, right) = Vector256.Widen(Vector256.LoadUnsafe(ref target, column));
            var (ofLeft, ofRight) = Vector256.Widen(Vector256.LoadUnsafe(ref amounts, column) - Vector256.Create(Flat));
            Vector256.Narrow(
                At(ref above, ref below, left.AsInt16(), ofLeft.AsInt16(), column),
                At(ref above, ref below, right.AsInt16(), ofRight.AsInt16(), column + (nuint)Vector256<short>.Count))
                .AsByte().StoreUnsafe(ref target, column);
        }

        Vector256<short> At(ref short above, ref short below, Vector256<short> shade, Vector256<short> amount, nuint column) =>
            shade + ((Between(ref above, ref below, column, share) - shade) * amount >> Valleys.BitsOfMark);
    }

    private static void Carve(
        ReadOnlySpan<short> upper, ReadOnlySpan<short> lower, short share, short ofPlains, short ofHills, Span<byte> shades)
    {
        ref var above = ref MemoryMarshal.GetReference(upper);
        ref var below = ref MemoryMarshal.GetReference(lower);
        ref var target = ref MemoryMarshal.GetReference(shades);
        var (flat, plain) = (Vector256.Create((short)Flat), Vector256.Create(ofPlains));
        var steepest = Vector256.Create(Steepest);
        for (nuint column = 0; column < Side; column += (nuint)Vector256<byte>.Count)
        {
            var (left, right) = Vector256.Widen(Vector256.LoadUnsafe(ref target, column));
            Vector256.Narrow(
                At(ref above, ref below, left.AsInt16(), column),
                At(ref above, ref below, right.AsInt16(), column + (nuint)Vector256<short>.Count)).AsByte().StoreUnsafe(ref target, column);
        }

        Vector256<short> At(ref short above, ref short below, Vector256<short> shade, nuint column)
        {
            var grain = Between(ref above, ref below, column, share) - flat;

            // Plains stay calm, since the gullies grow with the square of the slope, and only from near with the slope itself.
            var slope = shade - flat;
            var ofSlope = (slope * slope >> BitsOfSteepSlope) + (Vector256.Abs(slope) * ofHills >> BitsOfHills);
            slope += grain * (ofSlope + plain) >> BitsOfGrain;

            // Cut off at their limit, steep slopes would be patches with hard edges. Light has half the room of shadow: land is pale.
            slope = Vector256.Clamp(slope + Vector256.Max(slope, Vector256<short>.Zero), -steepest, steepest);
            slope = slope * (steepest + steepest - Vector256.Abs(slope)) >> BitsOfCurve;
            return flat + slope - (Vector256.Max(slope, Vector256<short>.Zero) >> 1);
        }
    }

    /// <summary>What land looks like from near, where the data is too coarse.</summary>
    /// <param name="Valleys">Each level has half as many cells along a side as the one before.</param>
    /// <param name="Plains">Where there are valleys.</param>
    private sealed record Details(TerrainLevel Grain, TerrainLevel[] Valleys, TerrainLevel Plains);

    /// <summary>Pixels of a row whose cells are read at once: for each the one on its left, then for each the one on its right.</summary>
    private readonly struct Stretch
    {
        public const int Length = 8;

        public Stretch(float place, float step, int count)
        {
            Span<byte> cells = stackalloc byte[2 * Length];
            Span<short> shares = stackalloc short[Length];
            First = PlaceOf(place, count).Cell;
            for (var i = 0; i < Length; i++)
            {
                (var cell, shares[i]) = PlaceOf(place + i * step, count);
                cells[i] = (byte)Math.Min(cell - First, 2 * Length - 2);
                cells[i + Length] = (byte)(cells[i] + 1);
            }

            (Cells, Shares) = (Vector128.Create<byte>(cells), Vector128.Create<short>(shares));
        }

        public int First { get; }

        /// <summary>Counted from the first one.</summary>
        public Vector128<byte> Cells { get; }

        public Vector128<short> Shares { get; }
    }
}
