using Game.Economy.Money;
using Game.World.Players;
using Game.World.Records;

namespace Game.Economy.Trading;

/// <summary>
/// What the player's fleets and researchers earn beside his countries. It is no part of his income: prices and gifts go by that, and nobody should get
/// cheaper soldiers by keeping his ships at home.
/// </summary>
public sealed class Voyages
{
    private IWorldPlayersManager _players = null!;
    private IGameplayEconomyManager _economy = null!;

    public void Construct(IWorldPlayersManager players, IGameplayEconomyManager economy) => (_players, _economy) = (players, economy);

    /// <summary>Money per second of all who are under way, as if it came bit by bit.</summary>
    public double Income
    {
        get
        {
            var (me, sum) = (_players.GetMyPlayerData(), 0.0);
            foreach (var fleet in me.Trading?.AllTradingMissions ?? [])
                if (fleet is { CurrentStatus: TradingMissionStatus.Processing, ProgressDurationTimeData.TargetTime: > 0 })
                    sum += (fleet.IncomeReward + fleet.AdditionalReward) / fleet.ProgressDurationTimeData.TargetTime;

            foreach (var journey in me.ForeignEconomicMissionsData?.ActiveMissions ?? [])
                if (journey.ProgressTime.TargetTime > 0)
                    sum += journey.Speed * journey.Reward / journey.ProgressTime.TargetTime;

            return sum;
        }
    }

    /// <returns>After how many seconds the player can pay a price; endless if he never can.</returns>
    public double GetSecondsToSave(double price)
    {
        var me = _players.GetMyPlayerData();
        var missing = price - _economy.GetPurse(me);
        return missing <= 0 ? 0
            : _economy.GetPlayerIncome(me) + Income is > 0 and var income ? missing / income
            : double.PositiveInfinity;
    }
}
