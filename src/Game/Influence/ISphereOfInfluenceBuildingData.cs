using Foundation.Values;

namespace Game.Influence;

/// <summary>A temple or another building that spreads influence.</summary>
public interface ISphereOfInfluenceBuildingData
{
    /// <summary>Where it stands on the map.</summary>
    Vector2Simplified Position { get; }
}
