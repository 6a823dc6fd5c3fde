/*
 * Supplies the base numbers that MissionPay and Peacemaker scale by income, researchers, speed and
 * bonuses.
 */
using Game.Configuration;

namespace Game.Diplomacy;

/// <summary>The settings of business and steal missions.</summary>
public interface IForeignEconomicMissionsDataService : IRemoteDataManager
{
    int GetStealRewardAmount();

    float GetStealRewardResourcesAmount();

    int GetBusinessRewardAmount();

    float GetBusinessRewardResourcesAmount();

    /// <summary>
    /// Points for one explorer, before bonuses.
    /// </summary>
    float GetPositiveRelationsImpact();

    float GetNegativeRelationsImpact();

    float GetRiskToBeingSpotted();

    float GetRiskToBeingKilled();

    /// <summary>
    /// Game seconds at speed 1: callers divide it by the researchers' speed, so 600 becomes 300 at
    /// speed 2.
    /// </summary>
    float GetTimeForMission();
}
