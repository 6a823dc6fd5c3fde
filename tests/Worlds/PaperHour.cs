using System.Globalization;
using Game.ComputerPlayers;
using Game.Diplomacy;
using Game.Economy.Money;
using Game.Events.Policies;

namespace Worlds;

/// <summary>
/// The first hour of a game, played by a greedy builder: he always wants what pays itself back soonest, and buys through the same services
/// as a person. His own time has a price, too: once he is rich, he no longer bothers with small things. Beside that, he trades and borrows.
/// </summary>
public sealed class PaperHour
{
    /// <summary>Seconds from one purchase to the next: a person has to find what he wants.</summary>
    private const int Pause = 3;

    /// <summary>What takes longer to pay itself back is nothing to look forward to.</summary>
    private const double LongestPayback = 900;

    /// <summary>Whoever likes him so much never attacks him.</summary>
    private const float FriendlyRelation = 30;

    private readonly string _home;
    private readonly List<Minute> _minutes = [];
    private readonly HashSet<string> _offered = [];
    private readonly HashSet<string> _bought = [];

    /// <param name="minutes">A part of the hour may be enough.</param>
    /// <param name="policyKey">What he chooses for every place, each time. Without it he does without policies.</param>
    /// <param name="isWorldAsleep">No country attacks him: he earns money, but never defends what he has won.</param>
    public PaperHour(string homeKey, PaperTemper temper = PaperTemper.Conqueror, int minutes = 60, string? policyKey = null, bool isWorldAsleep = false)
    {
        _home = homeKey;
        using var game = new PaperGame();
        var me = game.MakeWorld(homeKey).Player!;
        using var world = new PlayedWorld(game, isWorldAsleep ? [StandIn.For<IGameTurnsManager>()] : []);
        var economy = world.Get<IGameplayEconomyManager>();
        var choices = new PaperChoices(game, world, temper);
        var business = new PaperBusiness(game, world);
        var science = new PaperScience(game, world);
        var relations = world.Get<IDiplomaticRelationsService>();
        var policies = world.Get<IWorldPoliciesManager>();
        var policy = policyKey == null ? null : game.Program.Get<IPoliciesDataManager>().GetPoliciesCardInfo(policyKey);

        var (idle, nextPurchase) = (0, Pause);
        var purchases = new List<string>();
        for (var second = 1; second <= minutes * 60; second++)
        {
            world.Play(1);
            if (policy != null && policies.IsWaitingForChoice)
                policies.SelectPoliciesCards([policy, policy]);

            if (second % Pause == 0)
            {
                business.ExploreNext();
                business.DoBusiness();
                business.SendFleet();
                science.Learn(second);
            }

            choices.Preacher.CallForRevolts(second);
            var income = economy.GetPlayerIncome(me);
            var worthwhile = choices.Find(second).Where(choice => choice.PaysBackIn < LongestPayback).ToList();
            _offered.UnionWith(worthwhile.Select(choice => choice.Kind));

            idle = worthwhile.Exists(choice => choice.Price <= me.Balance) ? 0 : idle + 1;
            LongestWait = Math.Max(LongestWait, idle);

            if (second >= nextPurchase
                && worthwhile.MinBy(choice => (choice.Price + Pause * income) / choice.Gain + Math.Max(0, choice.Price - me.Balance) / income) is { } best)
            {
                business.BorrowFor(best);
                if (best.Price <= me.Balance && best.Take())
                {
                    nextPurchase = second + Pause;
                    purchases.Add(best.Name);
                    _bought.Add(best.Kind);
                    FirstPurchase = FirstPurchase == 0 ? second : FirstPurchase;
                    FirstConquest = FirstConquest == 0 && choices.Wars.Count > 0 ? second : FirstConquest;
                }
            }

            if (FirstAlly == 0 && game.World.GetAllPlayers().Exists(player => player != me && relations.IsPlayerAlly(player.Key, me.Key)))
                FirstAlly = second;

            if (second % 60 != 0)
                continue;

            _minutes.Add(new Minute(economy.GetPlayerIncome(me), me.Balance, string.Join(", ", purchases)));
            purchases.Clear();
        }

        var partners = game.World.GetAllPlayers().ConvertAll(player => relations.GetRelationValueFromTo(player.Key, me.Key));
        (Friends, Allies) = (partners.Count(relation => relation >= FriendlyRelation), partners.Count(relations.CheckPointForAlly));
        EarnedByTrade = me.Statistics!.TradingStatisticsData.TotalTradingProfit;
        Borrowed = me.Statistics.EconomyStatistics.TotalLoanMoneyTaken;
        Learned = science.Learned;
        Wars = choices.Wars;
        (Revolts, FailedRevolts) = (choices.Preacher.Won, choices.Preacher.Failed);
        BoughtForWar = choices.General.Bought;
        OfferedForWar = [.. choices.General.Offered];
    }

    public int FirstPurchase { get; private set; }

    /// <summary>The second in which he takes the first country; 0 when he takes none.</summary>
    public int FirstConquest { get; private set; }

    /// <summary>The second in which the first country rises for him; 0 when none does.</summary>
    public int FirstRevolt => Revolts is [var first, ..] ? first.WonAt : 0;

    /// <summary>The longest time without anything that he could pay and that was worth it.</summary>
    public int LongestWait { get; private set; }

    public double EarnedByTrade { get; }

    /// <summary>Seconds until somebody follows him; 0 when nobody does.</summary>
    public int FirstAlly { get; private set; }

    public int Friends { get; }

    public int Allies { get; }

    public double Borrowed { get; }

    internal IReadOnlyList<(string Skill, int Second)> Learned { get; }

    internal IReadOnlyList<PaperWar> Wars { get; }

    internal IReadOnlyList<PaperRevolt> Revolts { get; }

    public int FailedRevolts { get; }

    internal IReadOnlyCollection<string> BoughtForWar { get; }

    internal IReadOnlyCollection<string> OfferedForWar { get; }

    /// <summary>What was for sale, but never the best choice.</summary>
    public List<string> NeverBought => [.. _offered.Except(_bought).Order(StringComparer.Ordinal)];

    public double BalanceAfter(int minutes) => _minutes[minutes - 1].Balance;

    public double IncomeAfter(int minutes) => _minutes[minutes - 1].Income;

    public void Print(TextWriter output)
    {
        output.WriteLine(_home);
        for (var minute = 0; minute < _minutes.Count; minute++)
        {
            var (income, balance, purchases) = _minutes[minute];
            output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{minute + 1,4} min {income,8:0.0} $/s {balance,9:0} $  {purchases}"));
        }

        output.WriteLine($"     first purchase after {FirstPurchase} s, longest wait {LongestWait} s, never bought: {string.Join(", ", NeverBought)}");
        output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"     earned by trade {EarnedByTrade:0} $, borrowed {Borrowed:0} $"));
        output.WriteLine($"     {Friends} friends, {Allies} of them allies, the first one after {FirstAlly / 60} min");
        output.WriteLine();
    }

    private sealed record Minute(double Income, double Balance, string Purchases);
}
