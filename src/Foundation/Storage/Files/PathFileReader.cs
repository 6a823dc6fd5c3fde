namespace Foundation.Storage.Files;

/// <summary>Reads a file of the disk.</summary>
public sealed class PathFileReader(string filePath) : IFileReader
{
    /// <summary>Reads a file of the player's folder or of the shipped content.</summary>
    public PathFileReader(DataFolder folder, string name) : this(folder.PathOf(name))
    {
    }

    public string FilePath => filePath;

    public string ReadAllText() => File.ReadAllText(filePath);

    public Task<string> ReadAllTextAsync(CancellationToken cancellationToken = default) =>
        File.ReadAllTextAsync(filePath, cancellationToken);

    public byte[] ReadAllBytes() => File.ReadAllBytes(filePath);

    public Task<byte[]> ReadAllBytesAsync(CancellationToken cancellationToken = default) =>
        File.ReadAllBytesAsync(filePath, cancellationToken);

    public TextReader CreateStreamReader() => new StreamReader(filePath);
}
