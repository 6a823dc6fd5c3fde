using SDL;
using static SDL.SDL3;

namespace Engine.Sound;

/// <summary>A recorded sound or piece of music, read from its file when it is first needed.</summary>
public sealed class AudioClip
{
    private const double LongestKept = 5;

    private readonly string _path;
    private readonly Lazy<short[]?> _waves;
    private readonly Lazy<long> _frames;

    public AudioClip(string path)
    {
        _path = path;
        _frames = new Lazy<long>(Measure);
        _waves = new Lazy<short[]?>(Load);
    }

    public string Name => Path.GetFileNameWithoutExtension(_path);

    /// <summary>In seconds.</summary>
    public double Length => Frames / (double)SoundMixer.Rate;

    internal long Frames => _frames.Value;

    /// <summary>Whether somebody has looked into the file already.</summary>
    internal bool IsMeasured => _frames.IsValueCreated;

    private bool IsOgg => _path.EndsWith(".ogg", StringComparison.OrdinalIgnoreCase);

    /// <summary>Reads a short clip into memory, so that its first use doesn't wait for the disk.</summary>
    public void Prepare() => _ = _waves.Value;

    internal ISamples Open() => _waves.Value is { } waves ? new KeptSamples(waves) : new OggSamples(_path);

    private long Measure()
    {
        if (!IsOgg)
            return _waves.Value!.Length / 2;

        using var ogg = new OggSamples(_path);
        return ogg.Length;
    }

    private short[]? Load()
    {
        if (!IsOgg)
            return LoadWav();

        if (Length > LongestKept)
            return null;

        using var ogg = new OggSamples(_path);
        var waves = new float[ogg.Length * 2];
        ogg.Read(waves);
        return Array.ConvertAll(waves, static wave => (short)(Math.Clamp(wave, -1, 1) * short.MaxValue));
    }

    private unsafe short[] LoadWav()
    {
        SDL_AudioSpec own;
        byte* raw = null;
        byte* converted = null;
        uint rawLength;
        int length;
        var wanted = new SDL_AudioSpec { format = SDL_AUDIO_S16, channels = 2, freq = SoundMixer.Rate };
        try
        {
            if (!SDL_LoadWAV(_path, &own, &raw, &rawLength)
                || !SDL_ConvertAudioSamples(&own, raw, (int)rawLength, &wanted, &converted, &length))
                throw new InvalidDataException($"'{_path}' can't be played: {SDL_GetError()}");

            return new Span<short>(converted, length / sizeof(short)).ToArray();
        }
        finally
        {
            SDL_free(raw);
            SDL_free(converted);
        }
    }
}
