namespace Game.Economy.Resources;

/// <summary>How many units of a resource.</summary>
public sealed class ResourceKeyCountPair
{
    public string ResourceKey { get; set; } = "";
    public int ResourceCount { get; set; }
}
