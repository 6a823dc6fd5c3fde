using ContentBuilder.Sources;

namespace ContentBuilder;

/// <summary>Collects texts and pictures while the data sets are built.</summary>
public sealed class Catalogue(Output output, Terms terms, IReadOnlyList<Country> countries)
{
    // The pictures of things without one of their own, by their kind.
    private readonly SortedDictionary<string, string> _pictures = new(StringComparer.Ordinal)
    {
        ["default"] = "icons/help",
        ["default_army"] = "icons/barracks",
        ["default_benefit"] = "icons/laurels",
        ["default_building"] = "icons/modern-city",
        ["default_building_background"] = "icons/modern-city",
        ["default_building_pictogram"] = "icons/house",
        ["default_chapter"] = "icons/open-book",
        ["default_event"] = "icons/envelope",
        ["default_label"] = "icons/price-tag",
        ["default_leader"] = "icons/laurel-crown",
        ["default_manager"] = "icons/character",
        ["default_medicine"] = "icons/first-aid-kit",
        ["default_policy"] = "icons/scroll-unfurled",
        ["default_production"] = "icons/factory",
        ["default_resource"] = "icons/cargo-crate",
        ["default_skill"] = "icons/skills",
        ["default_sphere"] = "icons/star-altar",
        ["default_timed_event"] = "icons/calendar",
        ["default_unit"] = "icons/brodie-helmet",
        ["default_upgrade"] = "icons/upgrade",
        ["leader_emblem"] = "icons/laurel-crown",
        ["Money"] = "icons/coins-pile",
        ["BooksCount"] = "icons/book-pile",
        ["Tickets"] = "icons/diploma",
    };

    public Output Output { get; } = output;
    public Terms Terms { get; } = terms;
    public IReadOnlyList<Country> Countries { get; } = countries;
    public IReadOnlyDictionary<string, string> Pictures => _pictures;

    /// <param name="picture">An icon such as "oil-drum", or a picture with its folder.</param>
    public void Picture(string key, string picture)
    {
        var name = picture.Contains('/') ? picture : "icons/" + picture;

        if (!_pictures.TryAdd(key, name) && _pictures[key] != name)
            throw new InvalidDataException($"'{key}' has two pictures: '{_pictures[key]}' and '{name}'.");
    }

    /// <summary>Adds the texts and the picture of an upgrade track.</summary>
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
