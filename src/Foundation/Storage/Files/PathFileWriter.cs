namespace Foundation.Storage.Files;

/// <summary>Writes a file of the disk straight in its place; <see cref="SafeFile"/> is for what must not be lost.</summary>
public sealed class PathFileWriter(string path) : IFileWriter
{
    public PathFileWriter(DataFolder folder, string name) : this(folder.PathOf(name))
    {
    }

    public string FilePath => path;

    public void WriteAllText(string text) => File.WriteAllText(path, text);

    public Task WriteAllTextAsync(string text, CancellationToken cancellationToken = default) =>
        File.WriteAllTextAsync(path, text, cancellationToken);

    public void WriteAllBytes(byte[] bytes) => File.WriteAllBytes(path, bytes);

    public Task WriteAllBytesAsync(byte[] bytes, CancellationToken cancellationToken = default) =>
        File.WriteAllBytesAsync(path, bytes, cancellationToken);

    public TextWriter CreateStreamWriter() => new StreamWriter(path, append: false, GameJson.Utf8);
}
