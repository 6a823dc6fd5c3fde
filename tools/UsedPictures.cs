using System.Text.RegularExpressions;

namespace Tools;

/// <summary>The flags and icons that data files and code name, such as "flags/fr" and "icons/factory".</summary>
internal static partial class UsedPictures
{
    public static SortedSet<string> In(string repository) =>
        new(Named(repository, "content", "*.json").Concat(InCode(repository)).Select(used => used.Picture), StringComparer.Ordinal);

    /// <summary>Also those of the samples: they are a part of what ships.</summary>
    public static IEnumerable<(string Picture, string File)> InCode(string repository) =>
        new[] { "src", "tests/Samples" }.SelectMany(folder => Named(repository, folder, "*.cs"));

    private static IEnumerable<(string Picture, string File)> Named(string repository, string folder, string files) =>
        from file in Directory.EnumerateFiles(Path.Combine(repository, folder), files, SearchOption.AllDirectories)

        // Build output holds copies of old data.
        where !file.Contains($"{Path.DirectorySeparatorChar}bin{Path.DirectorySeparatorChar}") && new FileInfo(file).Length < 8_000_000
        from match in Name().Matches(File.ReadAllText(file))
        select (match.Groups[1].Value, Path.GetRelativePath(repository, file));

    [GeneratedRegex("\"((?:flags|icons)/[a-z0-9-]+)\"")]
    private static partial Regex Name();
}
