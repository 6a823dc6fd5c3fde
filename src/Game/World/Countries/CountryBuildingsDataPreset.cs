namespace Game.World.Countries;

/// <summary>The buildings that a country starts with.</summary>
public sealed class CountryBuildingsDataPreset
{
    public List<BuildingDataPreset> Buildings { get; set; } = [];
}
