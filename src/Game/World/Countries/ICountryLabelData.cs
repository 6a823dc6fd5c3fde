using Foundation.Values;

namespace Game.World.Countries;

/// <summary>A trait of a country, shown as a small picture.</summary>
public interface ICountryLabelData
{
    string Key { get; }
    string Name { get; }
    Picture? Icon { get; }
    string Description { get; }
}
