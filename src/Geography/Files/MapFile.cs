using System.Buffers.Binary;
using System.IO.Compression;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Geography.Files;

/// <summary>The built map on disk: a mark, the content's length and checksum, then the packed content.</summary>
internal static class MapFile
{
    private const int HeaderLength = 16;

    /// <summary>Changes whenever the content is laid out differently.</summary>
    private static ReadOnlySpan<byte> Mark => "MERIMAP1"u8;

    public static void Write(string path, MapData map)
    {
        var writer = new MapFileWriter();
        writer.Write(map);
        var content = writer.Content;

        var packed = new byte[HeaderLength + BrotliEncoder.GetMaxCompressedLength(content.Length)];
        if (!BrotliEncoder.TryCompress(content, packed.AsSpan(HeaderLength), out var length, quality: 11, window: 24))
            throw new InvalidOperationException("The map could not be packed");

        Mark.CopyTo(packed);
        BinaryPrimitives.WriteInt32LittleEndian(packed.AsSpan(8), content.Length);
        BinaryPrimitives.WriteUInt32LittleEndian(packed.AsSpan(12), Checksum(packed.AsSpan(HeaderLength, length)));
        File.WriteAllBytes(path, packed.AsSpan(0, HeaderLength + length));
    }

    public static MapData Read(string path)
    {
        byte[] file;
        try
        {
            file = File.ReadAllBytes(path);
        }
        catch (Exception fault) when (fault is FileNotFoundException or DirectoryNotFoundException)
        {
            throw new MapFileException(path, "is missing", fault);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            throw new MapFileException(path, $"can't be read ({fault.Message})", fault);
        }

        if (file.Length < HeaderLength || !file.AsSpan(0, Mark.Length).SequenceEqual(Mark))
            throw new MapFileException(path, "is damaged or of another version");

        var packed = file.AsSpan(HeaderLength);
        if (Checksum(packed) != BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(12)))
            throw new MapFileException(path, "is damaged");

        var content = new byte[BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(8))];
        if (!BrotliDecoder.TryDecompress(packed, content, out var length) || length != content.Length)
            throw new MapFileException(path, "is damaged");

        return new MapFileReader(content).ReadMap();
    }

    private static uint Checksum(ReadOnlySpan<byte> bytes)
    {
        var sum = (uint)bytes.Length;
        var words = MemoryMarshal.Cast<byte, ulong>(bytes);
        foreach (var word in words)
            sum = BitOperations.Crc32C(sum, word);
        foreach (var rest in bytes[(words.Length * sizeof(ulong))..])
            sum = BitOperations.Crc32C(sum, rest);
        return sum;
    }
}
