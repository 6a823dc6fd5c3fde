using System.Text.RegularExpressions;

namespace Foundation.Texts;

/// <summary>"The Solomon Islands are yours", while the Netherlands and the United States are spoken of as one country.</summary>
public static partial class IslandNames
{
    public static bool IsOne(string? name) => name?.EndsWith(" Islands", StringComparison.Ordinal) == true;

    /// <summary>Gives the verb behind such a name its form. Where the sentence goes on with "its", all of it stays as it is.</summary>
    public static string Agree(string sentence) => Verb.Replace(sentence, static verb => verb.Value switch
    {
        "is" => "are",
        "isn't" => "aren't",
        "has" => "have",
        "hasn't" => "haven't",
        "was" => "were",
        "goes" => "go",
        "flies" => "fly",
        "misses" => "miss",
        var other => other.TrimEnd('s'),
    });

    [GeneratedRegex(
        @"(?<=(^|[.!?:,] )(The|the) \w+ Islands )(isn't|hasn't|[a-z]+s)\b(?!.*\b(it|its|itself)\b)",
        RegexOptions.ExplicitCapture | RegexOptions.CultureInvariant)]
    private static partial Regex Verb { get; }
}
