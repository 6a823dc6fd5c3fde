using NVorbis;

namespace Engine.Sound;

/// <summary>The waves of one playing sound, read in order: left and right in turn.</summary>
internal interface ISamples : IDisposable
{
    /// <returns>How many numbers it gave; fewer than asked for only at the end.</returns>
    int Read(Span<float> waves);

    /// <param name="frame">Pairs of left and right since the beginning.</param>
    void Seek(long frame);
}

/// <summary>A short sound that lies in memory, shared by all who play it.</summary>
internal sealed class KeptSamples(short[] waves) : ISamples
{
    private int _next;

    public int Read(Span<float> target)
    {
        var count = Math.Min(target.Length, waves.Length - _next);
        for (var i = 0; i < count; i++)
            target[i] = waves[_next + i] / -(float)short.MinValue;

        _next += count;
        return count;
    }

    public void Seek(long frame) => _next = (int)Math.Min(frame * 2, waves.Length);

    public void Dispose()
    {
    }
}

/// <summary>Reads an Ogg file while it plays: music would fill the memory.</summary>
internal sealed class OggSamples : ISamples
{
    /// <summary>Each second of music leaves half a megabyte of garbage. Unswept, it would grow as large as the rest of the game.</summary>
    private const int FramesBetweenSweeps = 5 * SoundMixer.Rate;

    private readonly VorbisReader _reader;
    private int _unswept;

    public OggSamples(string path)
    {
        _reader = new VorbisReader(path);
        if (_reader.SampleRate == SoundMixer.Rate && _reader.Channels is 1 or 2)
            return;

        var (rate, channels) = (_reader.SampleRate, _reader.Channels);
        _reader.Dispose();
        throw new InvalidDataException($"'{path}' has {channels} channels at {rate} Hz. Save it with one or two at {SoundMixer.Rate} Hz.");
    }

    public long Length => _reader.TotalSamples;

    public int Read(Span<float> waves)
    {
        if (_reader.Channels == 2)
            return ReadAll(waves);

        var half = waves[..(waves.Length / 2)];
        var count = ReadAll(half);
        for (var i = count - 1; i >= 0; i--)
            waves[2 * i] = waves[2 * i + 1] = half[i];

        return count * 2;
    }

    public void Seek(long frame) => _reader.SamplePosition = Math.Clamp(frame, 0, Length);

    public void Dispose() => _reader.Dispose();

    // The reader gives one packet at a time.
    private int ReadAll(Span<float> waves)
    {
        var count = 0;
        while (count < waves.Length && _reader.ReadSamples(waves[count..]) is > 0 and var read)
            count += read;

        _unswept += count / _reader.Channels;
        if (_unswept >= FramesBetweenSweeps)
        {
            _unswept = 0;
            GC.Collect(0);
        }

        return count;
    }
}
