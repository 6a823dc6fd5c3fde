/*
 * Scans the JSON files under content and the C# files under src as plain text and collects each
 * picture name once, in ordinal order, which does not depend on the machine's culture.
 */
using System.Text.RegularExpressions;

namespace PictureBuilder;

/// <summary>The pictures that data files and code name, such as "flags/fr" and "icons/factory".</summary>
internal static partial class UsedPictures
{
    private static readonly (string Folder, string Files)[] Places = [("content", "*.json"), ("src", "*.cs")];

    public static SortedSet<string> In(string repository)
    {
        var names = new SortedSet<string>(StringComparer.Ordinal);
        foreach (var (folder, files) in Places)
        {
            foreach (var file in Directory.EnumerateFiles(Path.Combine(repository, folder), files, SearchOption.AllDirectories))
            {
                // Build output holds copies of old data.
                if (file.Contains($"{Path.DirectorySeparatorChar}bin{Path.DirectorySeparatorChar}")
                    || new FileInfo(file).Length > 8_000_000)
                    continue;

                foreach (Match match in Name().Matches(File.ReadAllText(file)))
                    names.Add(match.Groups[1].Value);
            }
        }

        return names;
    }

    /// <summary>
    /// Takes a name only if it fills the whole string literal: "flags/fr" gives flags/fr, while a
    /// name with capitals, a second slash or an inserted value is passed over.
    /// </summary>
    [GeneratedRegex("\"((?:flags|icons)/[a-z0-9-]+)\"")]
    private static partial Regex Name();
}
