using System.Diagnostics;

namespace Benchmarks;

/// <summary>Builds programs the way players get them.</summary>
internal static class Published
{
    /// <param name="project">Its folder in the repository.</param>
    public static void Build(string project, string folder)
    {
        using var publish = Process.Start(new ProcessStartInfo("dotnet", ["publish", Path.Combine(Repository.Folder, project), "-c", "Release", "-o", folder, "-v", "q", "-nologo"])
        {
            RedirectStandardOutput = true,
        })!;
        var output = publish.StandardOutput.ReadToEnd();
        publish.WaitForExit();
        if (publish.ExitCode != 0)
            throw new InvalidOperationException($"'{project}' can't be published: {output}");
    }
}
