namespace Game.Configuration;

/// <summary>The version of one data set in the manifest.</summary>
public sealed class ConfigVersionData
{
    public string Name { get; set; } = "";
    public int Version { get; set; }
}
