namespace SoundBuilder.Music;

/// <summary>The music of the game, by the names under which it is asked for.</summary>
internal static class Pieces
{
    private const float Quality = 0.2f;

    private static readonly int[] Major = [0, 2, 4, 5, 7, 9, 11];
    private static readonly int[] Bright = [0, 2, 4, 6, 7, 9, 11];
    private static readonly int[] Minor = [0, 2, 3, 5, 7, 8, 10];
    private static readonly int[] Wistful = [0, 2, 3, 5, 7, 9, 10];

    public static IEnumerable<Recording> All =>
    [
        Piece("MainMenu", new Mood { Home = 62, Scale = Major, Chords = [0, 5, 3, 4, 0, 2, 3, 3], BeatsPerMinute = 62, Melody = 0.6f, Seed = 11 }),
        Piece("Background1", new Mood { Home = 60, Scale = Bright, Chords = [0, 1, 5, 4, 0, 1, 2, 4], Bells = 0.35f, Seed = 21 }),
        Piece("Background2", new Mood { Home = 64, Scale = Wistful, Chords = [0, 3, 0, 6, 2, 3, 5, 4], BeatsPerMinute = 68, Pulse = 0.1f, Seed = 22 }),
        Piece("Background3", new Mood { Home = 65, Scale = Major, Chords = [0, 2, 5, 3, 1, 3, 0, 4], BeatsPerMinute = 58, Melody = 0.45f, Seed = 23 }),
        Piece("Background4", new Mood { Home = 57, Scale = Minor, Chords = [0, 5, 2, 6, 0, 3, 5, 6], BeatsPerMinute = 66, Pulse = 0.08f, Seed = 24 }),
        Piece("Background5", new Mood { Home = 67, Scale = Bright, Chords = [0, 4, 1, 5, 2, 0, 1, 4], BeatsPerMinute = 60, Bells = 0.4f, Melody = 0.4f, Seed = 25 }),
        Piece("Background6", new Mood { Home = 62, Scale = Wistful, Chords = [0, 6, 3, 0, 2, 6, 3, 4], BeatsPerMinute = 70, Pulse = 0.12f, Drums = 0.08f, Seed = 26 }),
        Piece("Battle1", new Mood { Home = 62, Scale = Minor, Chords = [0, 0, 5, 6, 0, 3, 5, 4], BeatsPerMinute = 96, Pulse = 0.3f, Drums = 0.5f, Melody = 0.2f, Bells = 0, Seed = 31 }),
        Piece("Battle2", new Mood { Home = 64, Scale = Minor, Chords = [0, 5, 0, 6, 3, 3, 5, 4], BeatsPerMinute = 104, Pulse = 0.26f, Drums = 0.55f, Melody = 0.25f, Bells = 0, Seed = 32 }),
        Piece("Danger", new Mood { Home = 61, Scale = Minor, Chords = [0, 1, 0, 5], BeatsPerMinute = 76, Pulse = 0.18f, Drums = 0.4f, Melody = 0.1f, Bells = 0.1f, Seed = 33 }),
        Piece("Prepare", new Mood { Home = 62, Scale = Wistful, Chords = [0, 3, 5, 6], BeatsPerMinute = 84, Pulse = 0.24f, Drums = 0.28f, Melody = 0.3f, Seed = 34 }),
        Piece("Win", new Mood { Home = 62, Scale = Major, Chords = [3, 4, 0, 0], BeatsPerMinute = 88, BeatsPerChord = 4, Rounds = 1, Pulse = 0.2f, Drums = 0.3f, Melody = 1, Bells = 1, Seed = 41 }),
        Piece("Lose", new Mood { Home = 62, Scale = Minor, Chords = [0, 5, 3, 0], BeatsPerMinute = 58, BeatsPerChord = 4, Rounds = 1, Melody = 0.8f, Bells = 0, Seed = 42 }),
        Piece("RevoltSuccess", new Mood { Home = 60, Scale = Minor, Chords = [0, 5, 0], BeatsPerMinute = 92, BeatsPerChord = 4, Rounds = 1, Drums = 0.5f, Melody = 0.4f, Bells = 0, Seed = 43 }),
        Piece("RevoltFailed", new Mood { Home = 60, Scale = Major, Chords = [3, 4, 0], BeatsPerMinute = 84, BeatsPerChord = 4, Rounds = 1, Drums = 0.2f, Melody = 1, Bells = 0.6f, Seed = 44 }),
    ];

    private static Recording Piece(string name, Mood mood) => new(name, () => Composer.Play(mood), Quality);
}
