namespace Foundation.Texts;

/// <summary>
/// Sorts as a reader looks things up: Åland stands beside Albania, and iran beside Iraq. Capitals and accents only decide between texts
/// that are equal without them. What is no text keeps its own order.
/// </summary>
public sealed class ReadersOrder<T> : Comparer<T>
{
    public static new ReadersOrder<T> Default { get; } = new();

    public override int Compare(T? x, T? y) =>
        x is string first && y is string second ? PlainLetters.Compare(first, second) : Comparer<T>.Default.Compare(x, y);
}

/// <summary>Knows what letters are without their accents. The game carries no tables of a system's languages that could tell.</summary>
internal static class PlainLetters
{
    private const char FirstLatin = 'À';
    private const char FirstVietnamese = 'Ạ';

    private const string Latin =
        "AAAAAAACEEEEIIIIDNOOOOO×OUUUUYTsaaaaaaaceeeeiiiidnooooo÷ouuuuytyAaAaAaCcCcCcCcDdDdEeEeEeEeEeGgGg"
        + "GgGgHhHhIiIiIiIiIiIiJjKkkLlLlLlLlLlNnNnNnnNnOoOoOoOoRrRrRrSsSsSsSsTtTtTtUuUuUuUuUuUuWwYyYZzZzZzs";

    private const string Vietnamese =
        "AaAaAaAaAaAaAaAaAaAaAaAaEeEeEeEeEeEeEeEeIiIiOoOoOoOoOoOoOoOoOoOoOoOoUuUuUuUuUuUuUuYyYyYyYy";

    public static int Compare(string x, string y)
    {
        for (var i = 0; i < x.Length && i < y.Length; i++)
        {
            var order = Of(x[i]).CompareTo(Of(y[i]));
            if (order != 0)
                return order;
        }

        return x.Length != y.Length ? x.Length.CompareTo(y.Length) : string.CompareOrdinal(x, y);
    }

    private static char Of(char letter)
    {
        var plain = letter is 'Ș' or 'ș' ? 'S'
            : letter is 'Ț' or 'ț' ? 'T'
            : letter - FirstLatin is >= 0 and var latin && latin < Latin.Length ? Latin[latin]
            : letter - FirstVietnamese is >= 0 and var vietnamese && vietnamese < Vietnamese.Length ? Vietnamese[vietnamese]
            : letter;
        return char.ToUpperInvariant(plain);
    }
}
