using MeltySynth;

namespace SoundBuilder.Music;

/// <summary>One player or section, and what makes it sound like people.</summary>
/// <param name="Program">Its number among the instruments of the sound font.</param>
/// <param name="Lowest">The lowest note that it can play.</param>
/// <param name="Seat">From 0 at the left to 127 at the right.</param>
/// <param name="Depth">How much of it comes back from the hall: those at the back send more.</param>
/// <param name="Attack">Seconds until it speaks. A good player starts that much earlier.</param>
/// <param name="Looseness">Seconds by which its notes scatter.</param>
internal sealed record Instrument(string Name, int Program, int Lowest, int Highest, int Seat, float Depth, double Attack = 0, double Looseness = 0.009)
{
    /// <summary>Whether its notes stay the same in every key.</summary>
    public bool IsDrum { get; init; }

    /// <summary>Whether each of its notes is another drum.</summary>
    public bool IsKit { get; init; }
}

/// <summary>Who can be asked to play. Their recordings are a sound font that every Debian machine can install.</summary>
internal static class Orchestra
{
    public static readonly Instrument Piano = new("piano", 0, 21, 108, 58, 0.8f);
    public static readonly Instrument Celesta = new("celesta", 8, 60, 108, 84, 1.2f);
    public static readonly Instrument Bells = new("bells", 9, 79, 108, 88, 1.2f);
    public static readonly Instrument Guitar = new("guitar", 24, 40, 83, 48, 0.8f);
    public static readonly Instrument Harp = new("harp", 46, 24, 103, 34, 1);
    public static readonly Instrument Plucked = new("plucked strings", 45, 28, 100, 50, 1);
    public static readonly Instrument Violins = new("violins", 48, 55, 100, 38, 1, 0.04);
    public static readonly Instrument Violas = new("violas", 48, 48, 88, 62, 1, 0.04);
    public static readonly Instrument Strings = new("slow strings", 49, 36, 96, 66, 1, 0.07);
    public static readonly Instrument Tremolo = new("trembling strings", 44, 40, 96, 44, 1, 0.03);
    public static readonly Instrument ShortStrings = new("short strings", 48, 28, 84, 76, 0.8f, 0.01, 0.004);
    public static readonly Instrument Basses = new("basses", 43, 26, 60, 86, 0.6f, 0.03);
    public static readonly Instrument Cello = new("cello", 42, 36, 78, 80, 0.9f, 0.04);
    public static readonly Instrument Horn = new("horn", 60, 34, 77, 46, 1.4f, 0.03);
    public static readonly Instrument Trumpet = new("trumpet", 56, 54, 84, 72, 1.2f, 0.01);
    public static readonly Instrument Trombone = new("trombone", 57, 38, 72, 78, 1.2f, 0.02);
    public static readonly Instrument Flute = new("flute", 73, 60, 96, 56, 1.1f, 0.02);
    public static readonly Instrument Oboe = new("oboe", 68, 58, 89, 68, 1.1f, 0.01);
    public static readonly Instrument Timpani = new("timpani", 47, 36, 57, 70, 1.3f, 0, 0.004);
    public static readonly Instrument Drums = new("drums", 48, 27, 87, 64, 1.3f, 0, 0.004) { IsDrum = true, IsKit = true };
    public static readonly Instrument BigDrum = new("big drum", 116, 36, 72, 60, 1.3f, 0, 0.004) { IsDrum = true };

    private const string Package = "fluid-soundfont-gm";

    private static readonly Lazy<SoundFont> Font = new(Open);

    /// <summary>A stage for one player. The hall is ours: the synthesiser's own is a small room.</summary>
    public static Synthesizer Invite(Instrument instrument)
    {
        // More notes than usual may sound at once, or the pedal of the harp would cut its oldest off.
        var synthesizer = new Synthesizer(Font.Value, new SynthesizerSettings(Track.Rate) { MaximumPolyphony = 256, EnableReverbAndChorus = false });
        var channel = ChannelOf(instrument);
        synthesizer.ProcessMidiMessage(channel, Midi.Program, instrument.Program, 0);
        synthesizer.ProcessMidiMessage(channel, Midi.Control, Midi.Seat, instrument.Seat);
        return synthesizer;
    }

    /// <summary>Kits of drums sit on a channel of their own.</summary>
    public static int ChannelOf(Instrument instrument) => instrument.IsKit ? 9 : 0;

    private static SoundFont Open()
    {
        const string path = "/usr/share/sounds/sf2/FluidR3_GM.sf2";
        return File.Exists(path)
            ? new SoundFont(path)
            : throw new FileNotFoundException($"The orchestra is missing at {path}. Install Debian's package {Package}.");
    }
}

/// <summary>The numbers by which synthesisers are spoken to.</summary>
internal static class Midi
{
    public const int Off = 0x80;
    public const int On = 0x90;
    public const int Control = 0xB0;
    public const int Program = 0xC0;

    public const int Seat = 10;
    public const int Breath = 11;
}

/// <summary>The drums of the orchestra's kit that we use, by the keys on which they lie.</summary>
internal static class Kit
{
    public const int Snare = 38;
    public const int Cymbals = 57;
    public const int RollingCymbal = 59;
}
