using Game.Progress.Leaders;
using Game.World.Players;

namespace Game.Progress;

/// <summary>How somebody likes to win the world.</summary>
public enum Road
{
    War,
    Faith,
    Friendship,
}

/// <summary>Knows the road of the player at this computer by what he has won and paid for so far, so that advice speaks of what he does.</summary>
public sealed class Roads
{
    /// <summary>A few friends come by themselves.</summary>
    private const int LeastAllies = 3;

    /// <summary>So many voyages take a quarter of an hour at first. Who hasn't taken a country by then doesn't want to.</summary>
    private const int VoyagesOfTrader = 10;

    private IWorldPlayersManager _players = null!;

    public void Construct(IWorldPlayersManager players) => _players = players;

    public Road Current
    {
        get
        {
            var me = _players.GetMyPlayerData();
            if (me.Statistics is not { } deeds)
                return Road.War;

            var (armies, faith) = (deeds.MilitaryStatistics, deeds.SpheresOfInfluencesStatistics.ReligionStatistics);
            var (wars, revolts) = (deeds.WarsStatistics.TotalCountColonizedCountriesByWar, faith?.CountSuccessfulRevolts ?? 0);
            if (deeds.DiplomacyStatisticsData.TotalAllies is >= LeastAllies and var allies && allies > 2 * (wars + revolts))
                return Road.Friendship;

            // Soldiers who only guard him make nobody a warrior, and a temple that was a gift makes nobody a preacher.
            if (wars == 0 && (revolts > 0 || faith?.TotalCountInfluenceInvestedMoney > 0))
                return Road.Faith;

            if (wars == 0 && (deeds.DiplomacyStatisticsData is { TotalAllies: > 0 } or { TotalBusinessMissionsCount: > 0 }
                || deeds.TradingStatisticsData.TotalCountCompletedTradingMissions >= VoyagesOfTrader))
                return Road.Friendship;

            // Everybody learns how to attack first, whoever leads his country.
            return faith?.TotalCountInfluenceInvestedMoney > 0 ? revolts > wars || faith?.TotalCountInfluenceInvestedMoney > armies.TotalMilitaryInvestment ? Road.Faith : Road.War
                : wars <= 1 && me.Leader is { } leader && LeadersSettings.SkillTypeOf(leader.Key) == SkillType.Influence ? Road.Faith
                : Road.War;
        }
    }
}
