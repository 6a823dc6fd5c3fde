namespace Game.Rewards.Daily;

/// <summary>Resources that a day brings.</summary>
public sealed class ResourceReward
{
    public string ResourceKey { get; set; } = "";
    public int Amount { get; set; }
}
