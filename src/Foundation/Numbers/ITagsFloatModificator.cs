namespace Foundation.Numbers;

/// <summary>A modifier that says by its tags which numbers it changes.</summary>
public interface ITagsFloatModificator : IFloatModificator
{
    IReadOnlyList<string>? Tags { get; }

    /// <summary>The tags as they were when somebody first asked.</summary>
    HashSet<string> TagsSet { get; }

    /// <summary>Who granted the modifier.</summary>
    string? Source { get; }

    void SetSource(string? source);
}
