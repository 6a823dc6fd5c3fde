using System.Text;
using Newtonsoft.Json.Linq;

namespace PictureBuilder;

/// <summary>
/// Writes each icon as an SVG of one path, which the game reads without an SVG library. Those that the package lacks are our
/// own, and stay as they are.
/// </summary>
internal static class Icons
{
    private const string Ending = ".svg";

    /// <returns>The names that neither the package nor the folder has.</returns>
    public static List<string> Copy(IEnumerable<string> names, string source, string target)
    {
        Directory.CreateDirectory(target);
        var set = JObject.Parse(File.ReadAllText(source));
        var bodies = (JObject)set["icons"]!;
        var aliases = set["aliases"] as JObject;
        var missing = new List<string>();
        var kept = Directory.EnumerateFiles(target)
            .Select(file => Path.GetFileName(file))
            .Where(file => Find(Path.GetFileNameWithoutExtension(file)) == null)
            .ToHashSet();
        foreach (var name in names.Where(name => name.StartsWith("icons/", StringComparison.Ordinal)))
        {
            var key = name["icons/".Length..];
            if (Find(key) is not { } found)
            {
                if (!kept.Contains(key + Ending))
                    missing.Add(name);

                continue;
            }

            kept.Add(key + Ending);
            var svg = $"""<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 512 512">{found["body"]}</svg>""" + "\n";
            Leftovers.WriteIfChanged(Path.Combine(target, key + Ending), Encoding.UTF8.GetBytes(svg));
        }

        Leftovers.Delete(target, kept);
        return missing;

        JToken? Find(string key) => bodies[key] ?? bodies[(string?)aliases?[key]?["parent"] ?? ""];
    }
}
