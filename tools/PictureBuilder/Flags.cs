using Svg.Skia;

namespace PictureBuilder;

/// <summary>
/// Keeps flags as recorded drawing steps: reading the SVG of a coat of arms takes a tenth of a second, its drawing steps half a
/// millisecond, and they stay as sharp.
/// </summary>
internal static class Flags
{
    private const string Ending = ".skp";

    /// <returns>The names that the package lacks.</returns>
    public static List<string> Copy(IEnumerable<string> names, string source, string target)
    {
        Directory.CreateDirectory(target);
        var missing = new List<string>();
        var kept = new HashSet<string>();
        foreach (var name in names.Where(name => name.StartsWith("flags/", StringComparison.Ordinal)))
        {
            var key = name["flags/".Length..];
            var file = Path.Combine(source, key + ".svg");
            if (!File.Exists(file))
            {
                missing.Add(name);
                continue;
            }

            kept.Add(key + Ending);
            using var svg = new SKSvg();
            using var steps = svg.Load(file)!.Serialize();
            Leftovers.WriteIfChanged(Path.Combine(target, key + Ending), steps.ToArray());
        }

        Leftovers.Delete(target, kept);
        return missing;
    }
}
