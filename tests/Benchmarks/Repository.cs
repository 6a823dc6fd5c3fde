namespace Benchmarks;

/// <summary>Finds the sources that the benchmarks were built from.</summary>
internal static class Repository
{
    public static string Folder { get; } = Find();

    private static string Find()
    {
        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder is not null; folder = folder.Parent)
        {
            if (File.Exists(Path.Combine(folder.FullName, "Meridian.slnx")))
                return folder.FullName;
        }

        throw new DirectoryNotFoundException("Run the benchmarks from within the repository.");
    }
}
