namespace Game.Influence;

/// <summary>When followers leave a reward on the map, and how much.</summary>
public sealed class SphereOfInfluenceWorldMapRewardSettingsData
{
    public int TargetCountFollowersToActiveReward { get; set; }
    public float MinMoneyReward { get; set; }
    public float MaxMoneyReward { get; set; }

    /// <summary>Seconds until the reward is gone.</summary>
    public float DurationActiveReward { get; set; }
}
