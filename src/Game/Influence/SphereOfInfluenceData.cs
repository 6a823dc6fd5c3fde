using Foundation.Values;

namespace Game.Influence;

/// <summary>The kinds of influence.</summary>
public enum SphereOfInfluenceType
{
    None = 0,
    Religion = 1,
    Culture = 2,
    Business = 3,
}

/// <summary>The number of followers of a faith, a culture or a business.</summary>
public class SphereOfInfluenceData
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";

    /// <summary>The player they follow.</summary>
    public string OwnerKey { get; set; } = "";

    public int CountFollowers { get; set; }
}

/// <summary>A temple or another building that spreads influence.</summary>
public interface ISphereOfInfluenceBuildingData
{
    /// <summary>Where it stands on the map.</summary>
    Vector2Simplified Position { get; }
}
