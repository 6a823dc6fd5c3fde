namespace Game.World.Records;

/// <summary>The policies that a player has chosen.</summary>
public sealed class PlayerPoliciesData : ISavedRecord<PlayerPoliciesData>
{
    public List<string> PoliciesCards { get; set; } = [];

    /// <summary>Seconds since they were chosen.</summary>
    public float ActiveTime { get; set; }

    public PlayerPoliciesData Copy() => new() { PoliciesCards = [.. PoliciesCards], ActiveTime = ActiveTime };
}
