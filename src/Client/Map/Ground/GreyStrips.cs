using System.Runtime.InteropServices;
using Foundation.Storage;
using SkiaSharp;

namespace Client.Map.Ground;

/// <summary>
/// A large picture in shades of grey. Each strip of it lies in a file of its own, and is read when the map shows it: from near, that is a
/// small part. The runtime takes back the memory of the others when it collects garbage.
/// </summary>
internal sealed class GreyStrips
{
    private readonly string _folder;
    private readonly int _margin;
    private readonly WeakReference<byte[]>[] _read;

    /// <param name="folder">In the folder "map" of the content.</param>
    /// <param name="margin">Cells that follow after each row: the same as at its beginning.</param>
    public GreyStrips(string folder, int margin = 0)
    {
        (_folder, _margin) = (ContentFolder.File(Path.Combine("map", folder)), margin);
        var size = SKBitmap.DecodeBounds(FileOf(0));
        var count = size.IsEmpty ? throw Missing() : Directory.GetFiles(_folder).Length;
        (Width, Rows, Height) = (size.Width + margin, size.Height, size.Height * count);
        _read = [.. Enumerable.Range(0, count).Select(_ => new WeakReference<byte[]>(null!))];
    }

    /// <summary>With the margin.</summary>
    public int Width { get; }

    public int Height { get; }

    /// <summary>Those of one strip.</summary>
    public int Rows { get; }

    public byte[] Find(int strip)
    {
        var known = _read[strip];
        if (known.TryGetTarget(out var cells))
            return cells;

        // Tiles are prepared side by side, and those beside each other need the same strip.
        lock (known)
        {
            if (!known.TryGetTarget(out cells))
                known.SetTarget(cells = Read(strip, Create()));

            return cells;
        }
    }

    /// <summary>Reads all strips once, without keeping them.</summary>
    /// <returns>Half as many cells along a side, without the margin.</returns>
    public byte[] Half()
    {
        var width = (Width - _margin) / 2;
        var half = new byte[width * Height / 2 + TerrainLevel.Spare];
        Parallel.For(0, _read.Length, Create, (strip, _, cells) =>
        {
            Read(strip, cells);
            for (var row = 0; row < Rows; row += 2)
                TerrainLevel.Halve(cells.AsSpan(row * Width), Width, half.AsSpan((strip * Rows + row) / 2 * width, width));

            return cells;
        }, _ => { });
        return half;
    }

    private byte[] Create() => new byte[Width * Rows + TerrainLevel.Spare];

    private byte[] Read(int strip, byte[] cells)
    {
        using var codec = SKCodec.Create(FileOf(strip)) ?? throw Missing();
        var pinned = GCHandle.Alloc(cells, GCHandleType.Pinned);
        var info = codec.Info.WithColorType(SKColorType.Gray8);
        var result = codec.GetPixels(info, pinned.AddrOfPinnedObject(), Width, SKCodecOptions.Default);
        pinned.Free();
        if (result != SKCodecResult.Success)
            throw Missing();

        for (var row = 0; row < Rows && _margin > 0; row++)
            cells.AsSpan(row * Width, _margin).CopyTo(cells.AsSpan((row + 1) * Width - _margin));

        return cells;
    }

    private string FileOf(int strip) => Path.Combine(_folder, $"{strip:00}.jpg");

    private FileNotFoundException Missing() => new($"A part of the map's ground is missing in {_folder}. Install the game again.");
}
