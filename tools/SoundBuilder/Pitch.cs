namespace SoundBuilder;

/// <summary>Notes by their number on the keyboard of a piano as synthesisers count it: 60 is the middle C.</summary>
internal static class Pitch
{
    private const string Names = "C D EF G A B";

    public static double Hertz(double note) => 440 * Math.Pow(2, (note - 69) / 12);

    /// <param name="name">Such as C4, F#3 or Eb5.</param>
    public static int Of(string name) =>
        Names.IndexOf(name[0]) + name.Count(letter => letter == '#') - name.Count(letter => letter == 'b') + 12 * (name[^1] - '0' + 1);
}
