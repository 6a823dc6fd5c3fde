namespace Foundation.Storage.Trees;

/// <summary>A channel that has its place in a tree of stores.</summary>
public interface IStorage : IStorageChannel
{
    string Path { get; }
    IStorage? Parent { get; set; }
    IEnumerable<IStorage> Children { get; }

    void AddChild(IStorage child);
    void RemoveChild(IStorage child);
}
