namespace Game.NewGame.CustomGames;

/// <summary>A number that a custom game can change, and how far.</summary>
public sealed class CustomRule(Func<CustomData, float> read, Action<CustomData, float> write, float min, float max, bool isWhole = false)
{
    public float Min => min;
    public float Max => max;
    public bool IsWhole => isWhole;

    /// <summary>The distance between two values of the slider. Any other can be typed.</summary>
    public float Step => !isWhole ? 0.1f : max > 100 ? 100 : 1;

    /// <summary>Its value in a game without rules of its own.</summary>
    public float Usual { get; init; } = read(new CustomData());

    /// <summary>Other games begin with another value each, so that none is the usual one.</summary>
    public bool IsNeverUsual { get; init; }

    /// <summary>Where its bar begins, so that more and less than usual can be seen.</summary>
    public float Origin => IsNeverUsual ? min : Usual;

    public float Get(CustomData data) => read(data);

    public bool IsUsual(CustomData data) => !IsNeverUsual && read(data) == Usual;

    /// <summary>What lies beyond its ends becomes the nearer one.</summary>
    public void Set(CustomData data, float value) => write(data, MathF.Round(Math.Clamp(value, min, max), isWhole ? 0 : 1));
}

/// <summary>All rules that a custom game can change, in the order on the screen.</summary>
public static class CustomRules
{
    // A multiplier can't be 0: that counts as the usual 1.
    private const float Least = 0.1f;
    private const float Most = 5;

    // Each difficulty has money of its own to begin with.
    public static readonly CustomRule StartMoney =
        new(data => data.StartMoney, (data, value) => data.StartMoney = (int)value, 0, 10_000, isWhole: true) { IsNeverUsual = true };
    public static readonly CustomRule Income = new(data => data.BaseIncomeMul, (data, value) => data.BaseIncomeMul = value, Least, Most);
    public static readonly CustomRule HomeIncome =
        new(data => data.BasePlayerIncome, (data, value) => data.BasePlayerIncome = value, 0, 20);
    public static readonly CustomRule ColonyIncome =
        new(data => data.BaseColonizedIncome, (data, value) => data.BaseColonizedIncome = value, 0, 20);

    public static readonly CustomRule Pace = new(data => data.AiTurns, (data, value) => data.AiTurns = value, Least, Most);
    public static readonly CustomRule Faith =
        new(data => data.InfluenceMultiplier, (data, value) => data.InfluenceMultiplier = value, Least, Most);
    public static readonly CustomRule ArmyPower =
        new(data => data.ArmyPowerMultiplier, (data, value) => data.ArmyPowerMultiplier = (int)value, 1, Most, isWhole: true);
    public static readonly CustomRule ExploringSpeed =
        new(data => data.ExplorationSpeed, (data, value) => data.ExplorationSpeed = value, Least, Most);
    public static readonly CustomRule ExploringReward =
        new(data => data.ExplorationIncome, (data, value) => data.ExplorationIncome = value, Least, Most);
    public static readonly CustomRule TradeSpeed = new(data => data.TradeSpeed, (data, value) => data.TradeSpeed = value, Least, Most);
    public static readonly CustomRule TradePay = new(data => data.TradeIncome, (data, value) => data.TradeIncome = value, Least, Most);
    public static readonly CustomRule FactoryPay =
        new(data => data.ProductionIncome, (data, value) => data.ProductionIncome = value, Least, Most);

    // Here 0 leaves what the difficulty wants. New set-ups begin with 1 for factories, so they differ from the start.
    public static readonly CustomRule FactoryPrice =
        new(data => data.ColonizedBuildingBuyPrice, (data, value) => data.ColonizedBuildingBuyPrice = value, 0, Most) { Usual = 0 };
    public static readonly CustomRule FactoryUpgradePrice =
        new(data => data.ColonizedBuildingUpgradePrice, (data, value) => data.ColonizedBuildingUpgradePrice = value, 0, Most) { Usual = 0 };
    public static readonly CustomRule ArmyPrice =
        new(data => data.ColonizedArmyBuyPrice, (data, value) => data.ColonizedArmyBuyPrice = value, 0, Most);
    public static readonly CustomRule ArmyUpgradePrice =
        new(data => data.ColonizedArmyUpgradePrice, (data, value) => data.ColonizedArmyUpgradePrice = value, 0, Most);

    public static IReadOnlyList<CustomRule> All { get; } =
    [
        StartMoney, Income, HomeIncome, ColonyIncome,
        Pace, Faith, ArmyPower, FactoryPay, ExploringSpeed, ExploringReward, TradeSpeed, TradePay,
        FactoryPrice, FactoryUpgradePrice, ArmyPrice, ArmyUpgradePrice,
    ];
}
