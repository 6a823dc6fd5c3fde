namespace SoundBuilder;

/// <summary>Notes by their number on the keyboard of a piano as synthesisers count it: 60 is the middle C.</summary>
internal static class Pitch
{
    public static double Hertz(double note) => 440 * Math.Pow(2, (note - 69) / 12);
}
