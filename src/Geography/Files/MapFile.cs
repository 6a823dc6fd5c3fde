using System.Buffers.Binary;
using System.IO.Compression;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Geography.Files;

/// <summary>
/// The built map on disk: a mark, a checksum of the rest, then sections that are packed each on its own. So several
/// threads can unpack them, and triangles wait until somebody wants to draw them.
/// </summary>
internal static class MapFile
{
    private const int HeaderLength = 12;
    private const int SectionHeaderLength = 8;

    /// <summary>Changes whenever the content is laid out differently.</summary>
    private static ReadOnlySpan<byte> Mark => "MERIMAP3"u8;

    public static void Write(string path, MapData map)
    {
        using var file = new MemoryStream();
        file.Write(Mark);
        file.Write(stackalloc byte[HeaderLength - Mark.Length]);
        Pack(file, writer => writer.WriteFacts(map));
        Pack(file, writer => writer.WriteSea(map.Sea));
        foreach (var detail in map.Details)
        {
            Pack(file, writer => writer.WriteShapes(detail));
            Pack(file, writer => writer.WriteTriangles(detail.Triangles.Value));
        }

        var bytes = file.ToArray();
        BinaryPrimitives.WriteUInt32LittleEndian(bytes.AsSpan(Mark.Length), Checksum(bytes.AsSpan(HeaderLength)));
        File.WriteAllBytes(path, bytes);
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

        if (file.Length < HeaderLength || !file.AsSpan().StartsWith(Mark))
            throw new MapFileException(path, "is damaged or of another version");
        if (Checksum(file.AsSpan(HeaderLength)) != BinaryPrimitives.ReadUInt32LittleEndian(file.AsSpan(Mark.Length)))
            throw new MapFileException(path, "is damaged");

        var sections = Sections(file);
        var details = new DetailData[sections.Count / 2 - 1];
        (CountryData[] Countries, ProvinceData[] Provinces) facts = ([], []);
        SeaData? sea = null;
        Parallel.For(0, details.Length + 2, i =>
        {
            if (i == 0)
                facts = Unpack(sections[0]).ReadFacts();
            else if (i == 1)
                sea = Unpack(sections[1]).ReadSea();
            else
                details[i - 2] = Unpack(sections[i * 2 - 2]).ReadShapes(new(() => Unpack(sections[i * 2 - 1]).ReadTriangles()));
        });
        return new MapData(facts.Countries, facts.Provinces, details, sea!);
    }

    private static void Pack(MemoryStream file, Action<MapFileWriter> write)
    {
        var writer = new MapFileWriter();
        write(writer);
        var packed = new byte[BrotliEncoder.GetMaxCompressedLength(writer.Content.Length)];
        if (!BrotliEncoder.TryCompress(writer.Content, packed, out var length, quality: 11, window: 24))
            throw new InvalidOperationException("The map could not be packed");

        Span<byte> header = stackalloc byte[SectionHeaderLength];
        BinaryPrimitives.WriteInt32LittleEndian(header, length);
        BinaryPrimitives.WriteInt32LittleEndian(header[4..], writer.Content.Length);
        file.Write(header);
        file.Write(packed.AsSpan(0, length));
    }

    private static List<ReadOnlyMemory<byte>> Sections(byte[] file)
    {
        var sections = new List<ReadOnlyMemory<byte>>();
        for (var start = HeaderLength; start < file.Length;)
        {
            var length = SectionHeaderLength + BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(start));
            sections.Add(file.AsMemory(start, length));
            start += length;
        }

        return sections;
    }

    private static MapFileReader Unpack(ReadOnlyMemory<byte> section)
    {
        var content = new byte[BinaryPrimitives.ReadInt32LittleEndian(section.Span[4..])];
        BrotliDecoder.TryDecompress(section.Span[SectionHeaderLength..], content, out _);
        return new MapFileReader(content);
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
