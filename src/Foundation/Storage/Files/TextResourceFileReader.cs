namespace Foundation.Storage.Files;

/// <summary>Reads a text that the program carries in itself, as if it were a file.</summary>
public sealed class TextResourceFileReader(string textResource) : IFileReader
{
    public string ReadAllText() => textResource;
    public Task<string> ReadAllTextAsync(CancellationToken cancellationToken = default) => Task.FromResult(textResource);
    public byte[] ReadAllBytes() => GameJson.Utf8.GetBytes(textResource);
    public Task<byte[]> ReadAllBytesAsync(CancellationToken cancellationToken = default) => Task.FromResult(ReadAllBytes());
    public TextReader CreateStreamReader() => new StringReader(textResource);
}
