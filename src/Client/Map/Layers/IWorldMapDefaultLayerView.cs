using Foundation.Values;
using Game.World.Records;

namespace Client.Map.Layers;

/// <summary>The political map: each country in the colour of its owner.</summary>
public interface IWorldMapDefaultLayerView : ICountriesWorldMapLayerView
{
    /// <summary>How strongly the colours cover the land, from 0 to 1.</summary>
    float TargetAlpha { get; }

    Colour NoExploredFillCountryColor { get; }

    /// <summary>Of countries whose owner has no other.</summary>
    Colour DefaultFillCountryColor { get; }

    void UpdateWorldMap(WorldData? worldData);

    Task UpdateWorldMapAsync(WorldData? worldData);

    void UpdateWorldMapCountry(PlayerCountryData country, PlayerData owner, PlayerData me);

    /// <summary>Gives all countries of a player his colour, however many they are.</summary>
    void SetPlayersCountriesColor(PlayerData player);

    /// <param name="playerColor">None is the colour of owners without a second country.</param>
    void SetCountryColor(string countryName, PlayerColorData? playerColor);

    void SetCountryColor(string countryName, Colour targetColor);
}
