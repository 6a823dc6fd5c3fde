using System.Diagnostics;

namespace Benchmarks;

/// <summary>Builds programs the way players get them.</summary>
internal static class Published
{
    /// <param name="project">Its folder in the repository.</param>
    public static void Build(string project, string folder)
    {
        using var publish = Process.Start(new ProcessStartInfo("dotnet", [
            "publish",
            Path.Combine(Repository.Folder, project),
            "--self-contained",
            "-c",
            "Release",
            "-o",
            folder,
            "-v",
            "q",
            "-nologo",
        ])
        {
            RedirectStandardOutput = true,
        })!;
        var output = publish.StandardOutput.ReadToEnd();
        publish.WaitForExit();
        if (publish.ExitCode != 0)
            throw new InvalidOperationException($"'{project}' can't be published: {output}");
    }
}

/// <summary>This program once more, as players would get it, to measure what it does right after its start.</summary>
internal sealed class PublishedBenchmarks : IDisposable
{
    // In the repository, where the program finds the content.
    private readonly string _folder = Path.Combine(Repository.Folder, "tests", "Benchmarks", "bin", "published");

    public PublishedBenchmarks() => Published.Build("tests/Benchmarks", _folder);

    /// <returns>What it prints.</returns>
    public string Run(params string[] arguments)
    {
        using var program =
            Process.Start(new ProcessStartInfo(Path.Combine(_folder, "Benchmarks"), arguments) { RedirectStandardOutput = true })!;
        var output = program.StandardOutput.ReadToEnd();
        program.WaitForExit();
        return program.ExitCode == 0 ? output : throw new InvalidOperationException($"'{string.Join(' ', arguments)}' fails: {output}");
    }

    public void Dispose() => Directory.Delete(_folder, recursive: true);
}
