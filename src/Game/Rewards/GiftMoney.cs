using Game.Economy.Boosts;
using Game.Economy.Money;
using Game.World;
using Game.World.Players;

namespace Game.Rewards;

/// <summary>Lets presents of money fit the country: what is a treasure to a village would be small change to an empire.</summary>
public sealed class GiftMoney
{
    /// <summary>Money per second at which a present brings what is written down for it.</summary>
    private const double UsualIncome = 5;

    /// <summary>Whoever earns sixteen times as much gets twice as much of what comes again and again.</summary>
    private const double PowerOfGrowth = 0.25;

    /// <summary>Who earns next to nothing still gets this share of it.</summary>
    private const double LeastShare = 0.4;

    /// <summary>
    /// Seconds of the game. In the first minutes a country grows twice as large while three minutes are paid for once more: so at first a present lasts for a
    /// third of its time, then for two, and from there on for all of it.
    /// </summary>
    private const double TimeToSettle = 300;

    private const int Thirds = 3;

    private IGameplayEconomyManager _economy = null!;
    private IWorldPlayersManager _players = null!;
    private IIncomeBoostService _overtime = null!;
    private IWorldDataManager _world = null!;

    public void Construct(IGameplayEconomyManager economy, IWorldPlayersManager players, IIncomeBoostService overtime, IWorldDataManager world) =>
        (_economy, _players, _overtime, _world) = (economy, players, overtime, world);

    /// <summary>Nobody pays a player less for his debts, nor more for his overtime.</summary>
    private double Income => _players.GetMyPlayerData() is var me
        ? _economy.GetPlayerIncome(me) + (me.Loans?.GetCurrentLoansReturnIncomeValue() ?? 0) - _overtime.Share * _economy.GetIncomeBeforeBonuses(me)
        : 0;

    private double TimesUsualIncome => Income / UsualIncome;

    /// <param name="usual">What is taken is negative.</param>
    /// <returns>A round sum, so that it doesn't change with every coin that is earned.</returns>
    public double Fit(double usual) => Round(usual * Math.Max(TimesUsualIncome, LeastShare));

    /// <summary>
    /// For what comes again and again, such as treasures, voyages and the profit of business: it grows with the player, but more slowly than he does, or he
    /// would live on it. Nobody gets less than is written down.
    /// </summary>
    /// <param name="power">How fast it grows with him: 0 not at all, 1 as fast as he does.</param>
    /// <inheritdoc cref="Fit"/>
    public double Grow(double usual, double power = PowerOfGrowth) => Round(usual * Math.Pow(Math.Max(TimesUsualIncome, 1), power));

    /// <summary>For what somebody has to fetch or to earn first, such as a treasure: the same, but worth the way to the richest, too.</summary>
    /// <param name="seconds">What he earns in this time is the least that he gets.</param>
    /// <inheritdoc cref="Fit"/>
    public double Reward(double usual, double seconds) => Math.Max(Grow(usual), Round(seconds * Income));

    /// <summary>For how long something pays that pays by the second, such as overtime: a beginner gets a start, and no fortune.</summary>
    public int TimeOf(int usualSeconds) =>
        usualSeconds * (int)Math.Min(1 + (_world.GetCurrentWorldData()?.TotalTime ?? 0) / TimeToSettle, Thirds) / Thirds;

    /// <returns>Two digits and zeros.</returns>
    public static double Round(double money, int digits = 2)
    {
        var step = Math.Pow(10, Math.Max(Math.Floor(Math.Log10(Math.Max(Math.Abs(money), 1))) - digits + 1, 0));
        return Math.Round(money / step) * step;
    }
}
