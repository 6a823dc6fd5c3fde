using ContentBuilder.Sources;

namespace ContentBuilder;

/// <summary>What the data sets are built from, and where their texts and pictures are gathered.</summary>
public sealed class Catalogue(Output output, Terms terms, IReadOnlyList<Country> countries)
{
    private readonly SortedDictionary<string, string> _pictures = new(StringComparer.Ordinal);

    public Output Output { get; } = output;
    public Terms Terms { get; } = terms;
    public IReadOnlyList<Country> Countries { get; } = countries;
    public IReadOnlyDictionary<string, string> Pictures => _pictures;

    /// <param name="icon">The name of an icon, such as "oil-drum".</param>
    public void Picture(string key, string icon)
    {
        if (!_pictures.TryAdd(key, "icons/" + icon) && _pictures[key] != "icons/" + icon)
            throw new InvalidDataException($"'{key}' has two pictures: '{_pictures[key]}' and 'icons/{icon}'.");
    }

    /// <summary>Takes in the texts and the picture of something that is raised level by level.</summary>
    public Records.Track Track(string icon, Records.Track track)
    {
        Picture(track.Key, icon);
        Terms.NameAndDescription("UPGRADE", track.Key, track.Name, track.Description);
        return track;
    }

    public Country Country(string name) =>
        Countries.FirstOrDefault(country => country.Name == name)
        ?? throw new InvalidDataException($"There is no country '{name}'; the name has to be the one in world.csv.");
}
