using NVorbis;
using OggVorbisEncoder;

namespace SoundBuilder;

/// <summary>Packs a track into the format that the game reads.</summary>
internal static class OggFile
{
    private const int Chunk = 1024;

    public static Track Read(string path)
    {
        using var reader = new VorbisReader(path);
        var waves = new float[reader.TotalSamples * 2];
        for (var count = 0; count < waves.Length;)
        {
            if (reader.ReadSamples(waves.AsSpan(count)) is > 0 and var read)
                count += read;
            else
                throw new InvalidDataException($"'{path}' ends too early.");
        }

        var track = new Track(reader.TotalSamples / (double)Track.Rate);
        for (var i = 0; i < track.Length; i++)
            (track.Left[i], track.Right[i]) = (waves[2 * i], waves[2 * i + 1]);

        return track;
    }

    public static void Write(string path, Track track, float quality, bool isEndless)
    {
        using var file = File.Create(path);
        var info = VorbisInfo.InitVariableBitRate(2, Track.Rate, quality);

        // The number identifies the stream. It is always the same, so that each build gives the same file.
        var stream = new OggStream(1);
        stream.PacketIn(HeaderPacketBuilder.BuildInfoPacket(info));
        stream.PacketIn(HeaderPacketBuilder.BuildCommentsPacket(new Comments()));
        stream.PacketIn(HeaderPacketBuilder.BuildBooksPacket(info));
        WritePages(stream, file, force: true);

        // The encoder drops its first chunk, so another one is put before the sound: silence, or the end of the track if it is repeated.
        var encoder = ProcessingState.Create(info);
        float[][] before = isEndless ? [track.Left[^Chunk..], track.Right[^Chunk..]] : [new float[Chunk], new float[Chunk]];
        encoder.WriteData(before, Chunk);
        for (var start = 0; start <= track.Length; start += Chunk)
        {
            if (start + Chunk > track.Length)
            {
                encoder.WriteData([track.Left[start..], track.Right[start..]], track.Length - start);
                encoder.WriteEndOfStream();
            }
            else
            {
                encoder.WriteData([track.Left, track.Right], Chunk, start);
            }

            while (!stream.Finished && encoder.PacketOut(out var packet))
            {
                stream.PacketIn(packet);
                WritePages(stream, file, force: false);
            }
        }

        WritePages(stream, file, force: true);
    }

    private static void WritePages(OggStream stream, Stream file, bool force)
    {
        while (stream.PageOut(out var page, force))
        {
            file.Write(page.Header);
            file.Write(page.Body);
        }
    }
}
