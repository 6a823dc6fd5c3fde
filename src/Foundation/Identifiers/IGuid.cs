namespace Foundation.Identifiers;

/// <summary>Something that data and saves know by its key.</summary>
public interface IGuid
{
    string Key { get; }
}
