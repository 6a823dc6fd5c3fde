using Game.World.Records;

namespace Client.Map.Layers;

/// <summary>A layer that colours country by country.</summary>
public interface ICountriesWorldMapLayerView : IWorldMapLayerView
{
    void UpdateWorldMapCountry(PlayerCountryData? country);
}
