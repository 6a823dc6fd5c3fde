namespace Foundation.Storage.Files;

/// <summary>Reads one whole file, wherever it comes from.</summary>
public interface IFileReader
{
    string ReadAllText();
    Task<string> ReadAllTextAsync(CancellationToken cancellationToken = default);
    byte[] ReadAllBytes();
    Task<byte[]> ReadAllBytesAsync(CancellationToken cancellationToken = default);

    /// <summary>The caller closes the reader.</summary>
    TextReader CreateStreamReader();
}
