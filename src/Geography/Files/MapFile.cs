using System.Buffers.Binary;
using System.IO.Compression;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Geography.Files;

/// <summary>
/// The built map on disk: a mark, a checksum of the rest, then sections that can be read side by side. Only the sea is packed: unpacking
/// the rest would take longer than reading it.
/// </summary>
internal static class MapFile
{
    private const int HeaderLength = 12;
    private const int SectionHeaderLength = 8;

    /// <summary>After the facts, the sea and the rivers.</summary>
    private const int FirstShapes = 3;

    /// <summary>Changes whenever the content is laid out differently.</summary>
    private static ReadOnlySpan<byte> Mark => "MERIMAP6"u8;

    public static void Write(string path, MapData map)
    {
        using var file = new MemoryStream();
        file.Write(Mark);
        file.Write(stackalloc byte[HeaderLength - Mark.Length]);
        Add(file, writer => writer.WriteFacts(map));
        Add(file, writer => writer.WriteSea(map.Sea), pack: true);
        Add(file, writer => writer.WriteRivers(map.Rivers));
        foreach (var detail in map.Details)
            Add(file, writer => writer.WriteShapes(detail));

        var bytes = file.ToArray();
        BinaryPrimitives.WriteUInt32LittleEndian(bytes.AsSpan(Mark.Length), Checksum(bytes.AsSpan(HeaderLength)));
        File.WriteAllBytes(path, bytes);
    }

    public static MapData Read(string path)
    {
        var (file, sections) = Load(path);
        var details = new DetailData[sections.Count - FirstShapes];
        (CountryData[] Countries, ProvinceData[] Provinces) facts = ([], []);
        SeaData? sea = null;
        MapRiver[] rivers = [];
        Parallel.For(0, sections.Count, i =>
        {
            if (i == 0)
                facts = Open(file, sections[0]).ReadFacts();
            else if (i == 1)
                sea = Open(file, sections[1]).ReadSea();
            else if (i == 2)
                rivers = Open(file, sections[2]).ReadRivers();
            else
                details[i - FirstShapes] = Open(file, sections[i]).ReadShapes();
        });
        return new MapData(facts.Countries, facts.Provinces, details, sea!, rivers);
    }

    /// <summary>Reads the coarsest shapes that still look sharp when a pixel covers this many units, and nothing else.</summary>
    public static (DetailData Shapes, ProvinceData[] Provinces) ReadShapes(string path, float unitsPerPixel)
    {
        var (file, sections) = Load(path);
        var i = sections.Count - 1;
        while (i > FirstShapes && Open(file, sections[i]).ReadPixelSize() > unitsPerPixel)
            i--;

        return (Open(file, sections[i]).ReadShapes(), Open(file, sections[0]).ReadFacts().Provinces);
    }

    public static (byte[] File, List<Range> Sections) Load(string path)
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

        return (file, Sections(file));
    }

    private static void Add(MemoryStream file, Action<MapFileWriter> write, bool pack = false)
    {
        var writer = new MapFileWriter();
        write(writer);
        var content = writer.Content;
        if (pack)
        {
            var packed = new byte[BrotliEncoder.GetMaxCompressedLength(content.Length)];
            if (!BrotliEncoder.TryCompress(content, packed, out var length, quality: 11, window: 24))
                throw new InvalidOperationException("The map could not be packed");
            content = packed.AsSpan(0, length);
        }

        Span<byte> header = stackalloc byte[SectionHeaderLength];
        BinaryPrimitives.WriteInt32LittleEndian(header, content.Length);
        BinaryPrimitives.WriteInt32LittleEndian(header[4..], pack ? writer.Content.Length : 0);
        file.Write(header);
        file.Write(content);
    }

    private static List<Range> Sections(byte[] file)
    {
        var sections = new List<Range>();
        for (var start = HeaderLength; start < file.Length;)
        {
            var end = start + SectionHeaderLength + BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(start));
            sections.Add(start..end);
            start = end;
        }

        return sections;
    }

    private static MapFileReader Open(byte[] file, Range section)
    {
        var start = section.Start.Value;
        var unpackedLength = BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(start + 4));
        if (unpackedLength == 0)
            return new MapFileReader(file, start + SectionHeaderLength);

        var content = new byte[unpackedLength];
        BrotliDecoder.TryDecompress(file.AsSpan(section)[SectionHeaderLength..], content, out _);
        return new MapFileReader(content, start: 0);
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
