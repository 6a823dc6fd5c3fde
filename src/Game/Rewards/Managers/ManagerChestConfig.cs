namespace Game.Rewards.Managers;

/// <summary>How many country managers lie in a chest, and how rare they are.</summary>
public sealed record ManagerChestConfig
{
    public ManagerChestConfig(int totalManagers, int minRarity, int maxRarity, int guaranteedRarity = 0, ManagerRarityProbability? rarityProbability = null)
    {
        TotalManagers = totalManagers;
        MinRarity = Math.Clamp(minRarity, (int)Rarity.Common, (int)Rarity.Special);
        MaxRarity = Math.Clamp(maxRarity, (int)Rarity.Common, (int)Rarity.Special);
        GuaranteedRarity = Math.Clamp(guaranteedRarity, (int)Rarity.None, (int)Rarity.Special);
        RarityProbability = rarityProbability ?? new ManagerRarityProbability();
    }

    public int TotalManagers { get; }
    public int MinRarity { get; }
    public int MaxRarity { get; }

    /// <summary>The rarity of one manager who is in it for certain; 0 is none.</summary>
    public int GuaranteedRarity { get; }

    public ManagerRarityProbability RarityProbability { get; }
}
