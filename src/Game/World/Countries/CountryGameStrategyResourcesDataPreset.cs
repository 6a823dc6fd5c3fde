using Game.Economy.Resources;

namespace Game.World.Countries;

/// <summary>The resources that a country is known for.</summary>
public sealed class CountryGameStrategyResourcesDataPreset
{
    public List<GameStrategicResourcePressetData> Resources { get; set; } = [];
}
