namespace Game.World.Buildings;

/// <summary>How far the industries of one country may be raised.</summary>
public sealed class CountryBuildingsUpgradeLimitData
{
    public string CountryKey { get; set; } = "";
    public List<BuildingUpgradeLimitData> Limits { get; set; } = [];
}
