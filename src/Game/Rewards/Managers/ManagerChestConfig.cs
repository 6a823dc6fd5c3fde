using Foundation.Randoms;

namespace Game.Rewards.Managers;

/// <summary>The number of managers in a chest, and the odds of their rarities.</summary>
public sealed record ManagerChestConfig
{
    public ManagerChestConfig(
        int totalManagers, int minRarity, int maxRarity, int guaranteedRarity = 0, ManagerRarityProbability? rarityProbability = null)
    {
        TotalManagers = totalManagers;
        MinRarity = Math.Clamp(minRarity, (int)Rarity.Common, (int)Rarity.Special);
        MaxRarity = Math.Clamp(maxRarity, (int)Rarity.Common, (int)Rarity.Special);
        GuaranteedRarity = Math.Clamp(guaranteedRarity, (int)Rarity.None, (int)Rarity.Special);
        RarityProbability = rarityProbability ?? new ManagerRarityProbability();
    }

    /// <summary>Five managers: one is epic, the others are random.</summary>
    public static ManagerChestConfig Usual { get; } = new(totalManagers: 5, (int)Rarity.Common, (int)Rarity.Special, (int)Rarity.Epic);

    public int TotalManagers { get; }
    public int MinRarity { get; }
    public int MaxRarity { get; }

    /// <summary>The rarity of the guaranteed manager; 0 is none.</summary>
    public int GuaranteedRarity { get; }

    public ManagerRarityProbability RarityProbability { get; }
}

/// <summary>How likely each rarity is in a chest, in percent.</summary>
public sealed record ManagerRarityProbability(
    float CommonProbability = 50,
    float RareProbability = 20,
    float EpicProbability = 15,
    float LegendaryProbability = 10,
    float SpecialProbability = 5)
{
    /// <summary>Draws until any rarity of the range is taken: the odds may hardly allow one.</summary>
    private const int MostDraws = 100;

    public float TotalProbability => CommonProbability + RareProbability + EpicProbability + LegendaryProbability + SpecialProbability;

    public bool IsValid => MathF.Abs(TotalProbability - 100) < MathF.Max(100, MathF.Abs(TotalProbability)) / 1_000_000;

    /// <summary>The same proportions, which make 100 together.</summary>
    public ManagerRarityProbability Normalize()
    {
        var total = TotalProbability;
        return total <= 0 || IsValid
            ? this
            : new ManagerRarityProbability(
                CommonProbability / total * 100, RareProbability / total * 100, EpicProbability / total * 100,
                LegendaryProbability / total * 100, SpecialProbability / total * 100);
    }

    public Rarity GetRandomRarity(IRandomSource random)
    {
        var drawn = random.Float(0, 100);
        return drawn < CommonProbability ? Rarity.Common
            : drawn < CommonProbability + RareProbability ? Rarity.Rare
            : drawn < CommonProbability + RareProbability + EpicProbability ? Rarity.Epic
            : drawn < CommonProbability + RareProbability + EpicProbability + LegendaryProbability ? Rarity.Legendary
            : Rarity.Special;
    }

    /// <summary>A rarity between the two, both included; with very low odds, any of them.</summary>
    public Rarity GetRandomRarityInRange(IRandomSource random, int min, int max)
    {
        for (var draw = 0; draw < MostDraws; draw++)
        {
            var rarity = GetRandomRarity(random);
            if ((int)rarity >= min && (int)rarity <= max)
                return rarity;
        }

        return (Rarity)random.IntInclusive(min, max);
    }
}
