using Foundation.Storage;

namespace Foundation.Tests.Storage;

/// <summary>A folder on the real disk that is gone after the test.</summary>
public sealed class TestFolder : IDisposable
{
    private readonly DirectoryInfo _directory = Directory.CreateTempSubdirectory("meridian-test-");
    private FileStream? _turn;

    public TestFolder() => Data = new DataFolder(_directory.FullName);

    public DataFolder Data { get; }
    public string Path => Data.Path;
    public string[] Names => [.. _directory.EnumerateFileSystemInfos().Select(entry => entry.Name).Order(StringComparer.Ordinal)];

    public string PathOf(string name) => System.IO.Path.Combine(Path, name);
    public string TextOf(string name) => File.ReadAllText(PathOf(name));
    public void Put(string name, string text) => File.WriteAllText(PathOf(name), text);

    /// <summary>Makes every write to this name end like one on a full disk.</summary>
    public void FillDiskFor(string name)
    {
        _turn ??= AwaitTurn();
        File.CreateSymbolicLink(PathOf(name) + SafeFile.TempExtension, "/dev/full");
    }

    public void Dispose()
    {
        _directory.Delete(recursive: true);
        _turn?.Dispose();
    }

    /// <summary>There is only one full disk, so tests take turns on it, also those of other programs.</summary>
    private static FileStream AwaitTurn()
    {
        var turn = System.IO.Path.Combine(System.IO.Path.GetTempPath(), $"meridian-full-disk-{Environment.UserName}");
        while (true)
        {
            try
            {
                return new FileStream(turn, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
            }
            catch (IOException)
            {
                Thread.Yield();
            }
        }
    }
}
