namespace SoundBuilder.Music;

/// <summary>What a piece is like: its key, its steps from chord to chord, its pace, and who plays.</summary>
internal sealed record Mood
{
    /// <summary>The note that the piece comes home to, in the octave of the melody.</summary>
    public required int Home { get; init; }

    /// <summary>The notes of its scale, counted from home.</summary>
    public required int[] Scale { get; init; }

    /// <summary>The step of the scale on which each chord stands; the row is played again until the piece is over.</summary>
    public required int[] Chords { get; init; }

    public double BeatsPerMinute { get; init; } = 64;

    public int BeatsPerChord { get; init; } = 8;

    public int Rounds { get; init; } = 2;

    /// <summary>How many of the moments for a note the piano takes.</summary>
    public float Melody { get; init; } = 0.5f;

    public float Bells { get; init; } = 0.25f;

    /// <summary>A plucked figure that runs on in eighths.</summary>
    public float Pulse { get; init; }

    public float Drums { get; init; }

    public int Seed { get; init; }

    public int Chord(int index) => Chords[index % Chords.Length];

    /// <summary>A step of the scale as a note; steps go on above and below the octave.</summary>
    public int Note(int step)
    {
        var octave = (int)Math.Floor(step / (double)Scale.Length);
        return Home + octave * 12 + Scale[step - octave * Scale.Length];
    }
}
