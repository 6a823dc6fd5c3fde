using Game.Influence;
using Game.World.Records;

namespace Client.Map.Layers;

/// <summary>A layer that shows how far one kind of influence has spread in each country.</summary>
public interface IWorldMapSpheresOfInfluenceSpreadLayerView : ICountriesWorldMapLayerView
{
    SphereOfInfluenceType TargerSpheresOfInfluenceType { get; }

    /// <summary>Draws all countries for the first time.</summary>
    Task GenerateWorldMapAsync(WorldData worldData);

    /// <param name="isHardUpdate">Draws the country anew even if nothing has spread.</param>
    Task UpdateSpreadCountryView(PlayerCountryData country, bool isHardUpdate);
}
