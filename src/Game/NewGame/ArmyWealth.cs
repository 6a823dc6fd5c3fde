namespace Game.NewGame;

/// <summary>What a country has for its armies. Whoever looks at the map expects the large ones to be strong, and a dwarf to be weak, however rich.</summary>
public static class ArmyWealth
{
    public const float Least = 1;
    public const float Most = 5;

    private const int ManyPeople = 30_000_000;

    /// <summary>The most that so many people can arm, and what each tenth of them takes from it.</summary>
    private const float MostOfMany = 4.1f;
    private const float LostByTenth = 1.6f;

    /// <summary>What ten times as many people add.</summary>
    private const float GainOfTenfold = 0.5f;

    /// <summary>Whether a country is so large that nobody should get it as a gift.</summary>
    public static bool IsLarge(int population) => population >= ManyPeople;

    /// <returns>From 1 to 5, like the incomes of countries.</returns>
    public static float Of(float baseIncome, int population)
    {
        var size = MathF.Log10(Math.Max(population, 1) / (float)ManyPeople);
        return Math.Clamp(size > 0 ? baseIncome + GainOfTenfold * size : Math.Min(baseIncome, MostOfMany + LostByTenth * size), Least, Most);
    }
}
