namespace Game.Configuration;

/// <summary>Content that ships beside the data sets and is no data set itself: pictures of things, skills, layouts.</summary>
public interface IShippedAssets
{
    /// <summary>Where it lies in the content folder.</summary>
    string FilePath { get; }

    Task LoadAsync();
}
