namespace Foundation.Storage;

/// <summary>Where the files lie that ship with the game: beside the program, or in the repository while developing.</summary>
public static class ContentFolder
{
    private const string Name = "content";

    private static readonly Lazy<string> Found = new(Find);

    public static string Path => Found.Value;

    public static string File(string relativePath) => System.IO.Path.Combine(Path, relativePath);

    private static string Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            var candidate = System.IO.Path.Combine(folder.FullName, Name);
            if (Directory.Exists(candidate))
                return candidate;
        }

        throw new DirectoryNotFoundException($"The folder '{Name}' is missing beside {AppContext.BaseDirectory}. Install the game again.");
    }
}
