namespace Foundation.Storage.Trees;

/// <summary>How a store deals with its files.</summary>
public sealed record FileStorageSettings
{
    /// <summary>A store of a single file loads it when it is made, and writes it after every change.</summary>
    public bool AutoStore { get; init; } = true;

    /// <summary>Plain calls wait for the queued ones before them. Otherwise plain reads overtake them, and plain changes queue.</summary>
    public bool AsyncBlocksSync { get; init; } = true;

    /// <summary>The old file stands until the new one is complete.</summary>
    public bool SafeSave { get; init; } = true;
}
