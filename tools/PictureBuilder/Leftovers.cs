namespace PictureBuilder;

/// <summary>Keeps a folder of built pictures free of those that nothing names any more.</summary>
internal static class Leftovers
{
    public static void WriteIfChanged(string file, byte[] content)
    {
        if (!File.Exists(file) || !File.ReadAllBytes(file).AsSpan().SequenceEqual(content))
            File.WriteAllBytes(file, content);
    }

    public static void Delete(string folder, HashSet<string> kept)
    {
        foreach (var file in Directory.EnumerateFiles(folder).Where(file => !kept.Contains(Path.GetFileName(file))))
            File.Delete(file);
    }
}
