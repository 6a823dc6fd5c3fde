namespace Tools;

/// <summary>Finds the repository, so that a tool runs from any folder inside it.</summary>
internal static class Repository
{
    public static string Root
    {
        get
        {
            for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
                if (File.Exists(Path.Combine(folder.FullName, "Meridian.slnx")))
                    return folder.FullName;

            throw new DirectoryNotFoundException("Meridian.slnx lies in no folder above this program: run it from the repository.");
        }
    }
}
