namespace Foundation.Storage.Files;

/// <summary>Writes one whole file.</summary>
public interface IFileWriter
{
    void WriteAllText(string text);
    Task WriteAllTextAsync(string text, CancellationToken cancellationToken = default);
    void WriteAllBytes(byte[] bytes);
    Task WriteAllBytesAsync(byte[] bytes, CancellationToken cancellationToken = default);

    /// <summary>Empties the file; the caller closes the writer.</summary>
    TextWriter CreateStreamWriter();
}
