/*
 * Draws the rarity of a chest's manager from five percentages. Normalize should come first when
 * they may not add up to 100, because the draw compares a number from 0 to 100 with their running
 * sums. A limited range is served by drawing again until a rarity fits.
 */
using Foundation.Randoms;

namespace Game.Rewards.Managers;

/// <summary>How likely each rarity is in a chest, in percent.</summary>
public sealed record ManagerRarityProbability(
    float CommonProbability = 50, float RareProbability = 20, float EpicProbability = 15, float LegendaryProbability = 10, float SpecialProbability = 5)
{
    /// <summary>
    /// Bounds the loop, which might otherwise never end when the rarities in the range have odds of
    /// 0.
    /// </summary>
    private const int MostDraws = 100;

    public float TotalProbability => CommonProbability + RareProbability + EpicProbability + LegendaryProbability + SpecialProbability;

    /// <summary>
    /// Allows for float rounding: near a total of 100 the tolerance is about 0.0001.
    /// </summary>
    public bool IsValid => MathF.Abs(TotalProbability - 100) < MathF.Max(100, MathF.Abs(TotalProbability)) / 1_000_000;

    /// <summary>The same proportions, which make 100 together.</summary>
    public ManagerRarityProbability Normalize()
    {
        var total = TotalProbability;
        // A total of 0 or less can't be scaled and is left as it is. Odds of 1, 1, 1, 1 and 0
        // become 25, 25, 25, 25 and 0.
        return total <= 0 || IsValid
            ? this
            : new ManagerRarityProbability(
                CommonProbability / total * 100, RareProbability / total * 100, EpicProbability / total * 100,
                LegendaryProbability / total * 100, SpecialProbability / total * 100);
    }

    public Rarity GetRandomRarity(IRandomSource random)
    {
        var drawn = random.Float(0, 100);
        // With the default odds, below 50 is Common, below 70 Rare, below 85 Epic, below 95
        // Legendary and the rest Special. Special takes whatever remains, so its own percentage
        // isn't read here.
        return drawn < CommonProbability ? Rarity.Common
            : drawn < CommonProbability + RareProbability ? Rarity.Rare
            : drawn < CommonProbability + RareProbability + EpicProbability ? Rarity.Epic
            : drawn < CommonProbability + RareProbability + EpicProbability + LegendaryProbability ? Rarity.Legendary
            : Rarity.Special;
    }

    /// <summary>A rarity between the two, both included; where the odds hardly allow one, any of them.</summary>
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
