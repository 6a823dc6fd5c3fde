using Game.Economy.Money;
using Game.World.Players;
using Game.World.Records;

namespace Game.Economy.Trading;

/// <summary>
/// What the player's fleets and researchers earn beside his countries. It is no part of his income, as gifts go by that, but soldiers know of it, and remember
/// it for a while: nobody gets cheaper ones by keeping his ships at home.
/// </summary>
public sealed class Voyages
{
    /// <summary>A round trip or two: so nothing changes with each ship that comes home.</summary>
    private const double SecondsToForget = 300;

    private IWorldPlayersManager _players = null!;
    private IGameplayEconomyManager _economy = null!;
    private IWorldTradingsMissionsManager _trade = null!;

    public void Construct(
        IWorldPlayersManager players,
        IGameplayEconomyManager economy,
        IWorldTradingsMissionsManager trade) =>
        (_players, _economy, _trade) = (players, economy, trade);

    /// <summary>Money per second, as if it came bit by bit: an average of the last minutes.</summary>
    public double Income => _players.GetMyPlayerData().Trading?.Income ?? 0;

    /// <summary>The same of all who are under way now.</summary>
    private double IncomeNow
    {
        get
        {
            var (me, sum) = (_players.GetMyPlayerData(), 0.0);
            foreach (var fleet in me.Trading?.AllTradingMissions ?? [])
                if (fleet is { CurrentStatus: TradingMissionStatus.Processing })
                    sum += IncomeOf(fleet);

            foreach (var journey in me.ForeignEconomicMissionsData?.ActiveMissions ?? [])
                if (journey.ProgressTime.TargetTime > 0)
                    sum += journey.Speed * journey.Reward / journey.ProgressTime.TargetTime;

            return sum;
        }
    }

    /// <summary>What an average fleet brings home. Without any offer it is 0.</summary>
    public double UsualPay => _trade.GetAllMissions() is { Count: > 0 } missions ? missions.Average(PayOf) : 0;

    /// <summary>
    /// What one more fleet would bring per second: as much as those under way, for the player chooses the best voyages. While all are at home, an average
    /// voyage counts, and for somebody who has never sent a fleet none: he doesn't live by trade, however well it would pay.
    /// </summary>
    private double IncomeOfFleet
    {
        get
        {
            var missions = _trade.GetAllMissions();
            var sailing = missions.Where(mission => mission.CurrentStatus == TradingMissionStatus.Processing).ToList();
            return sailing.Count > 0 ? sailing.Average(IncomeOf)
                : missions.Count > 0 && _trade.GetCompletedMissions().Count > 0 ? missions.Average(IncomeOf)
                : 0;
        }
    }

    /// <param name="seconds">Game time since the last call.</param>
    public void Update(float seconds)
    {
        if (_players.GetMyPlayerData().Trading is { } trading)
            trading.Income = trading.Income == 0 ? IncomeNow : double.Lerp(IncomeNow, trading.Income, Math.Exp(-seconds / SecondsToForget));
    }

    /// <summary>What it brings per second that each fleet comes home with more money, as long as all of them sail.</summary>
    public double GetGain(double moneyPerFleet) => UsualPay is > 0 and var usual ? moneyPerFleet / usual * _trade.GetAllCountFleets() * IncomeOfFleet : 0;

    /// <returns>After how many seconds the player can pay a price; endless if he never can.</returns>
    public double GetSecondsToSave(double price)
    {
        var me = _players.GetMyPlayerData();
        var missing = price - _economy.GetPurse(me);
        return missing <= 0 ? 0
            : _economy.GetPlayerIncome(me) + Income is > 0 and var income ? missing / income
            : double.PositiveInfinity;
    }

    private static double PayOf(TradingMissionData fleet) => fleet.IncomeReward + fleet.AdditionalReward;

    private static double IncomeOf(TradingMissionData fleet) => fleet.ProgressDurationTimeData.TargetTime is > 0 and var seconds ? PayOf(fleet) / seconds : 0;
}
