namespace Game.Economy.Resources;

/// <summary>How many resources of a rarity.</summary>
public sealed class ResourceTypeCountPair
{
    public ResourceRarity ResourceRarity { get; set; }
    public int ResourceCount { get; set; }
}
