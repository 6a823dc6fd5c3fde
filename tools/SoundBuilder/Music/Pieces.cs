namespace SoundBuilder.Music;

/// <summary>The music of the game, by the names under which it is asked for.</summary>
internal static class Pieces
{
    private const double Loudness = -18;

    public static IEnumerable<Recording> All => CalmMusic.All.Concat(WarMusic.All).Concat(EndMusic.All)
        .Select(score => new Recording(score.Name, Loudness, score.Play) { Score = score, IsEndless = score.IsEndless });
}
