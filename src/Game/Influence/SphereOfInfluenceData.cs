namespace Game.Influence;

/// <summary>How many people follow somebody's faith, culture or business.</summary>
public class SphereOfInfluenceData
{
    public string Key { get; set; } = "";
    public string Name { get; set; } = "";

    /// <summary>The player whom they follow.</summary>
    public string OwnerKey { get; set; } = "";

    public int CountFollowers { get; set; }
}
