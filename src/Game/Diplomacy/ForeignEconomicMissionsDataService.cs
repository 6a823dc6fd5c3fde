/*
 * Supplies the numbers that business and theft missions are planned with: money, resources,
 * relations, risks and duration. The data class carries the defaults and the validity check, and
 * the service hands out each value from the current settings at the moment it is asked. Missions
 * copy these values when they are created, so settings that change later leave a running mission
 * as it was.
 */
using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Diplomacy;

/// <summary>What researchers bring home when they do business or steal abroad. Rewards and relations count for each of them.</summary>
public sealed class ForeignEconomicMissionsData : IRemoteConfigsData
{
    public int Version { get; set; }
    /// <summary>
    /// Money for each researcher before the draw. Theft adds between -150 and 200, so the default
    /// gives about 650 to 1000 each.
    /// </summary>
    public int StealRewardAmount { get; set; } = 800;
    public float StealRewardResourcesAmount { get; set; } = 12;
    public int BusinessRewardAmount { get; set; } = 300;
    public float BusinessRewardResourcesAmount { get; set; } = 8;
    public float PositiveRelationsImpact { get; set; } = 5;
    public float NegativeRelationsImpact { get; set; } = -10;
    /// <summary>
    /// Shares of one draw for the whole group, not for each researcher. With 0.3 here and 0.2 for
    /// being killed, half of the thefts succeed.
    /// </summary>
    public float RiskToBeingSpotted { get; set; } = 0.3f;
    public float RiskToBeingKilled { get; set; } = 0.2f;
    public float TimeForMission { get; set; } = 300;

    /// <summary>
    /// Worked out from the duration at each read, so it stays out of the JSON. A duration of zero
    /// or less makes the settings invalid.
    /// </summary>
    [JsonIgnore]
    public bool IsValidate => TimeForMission > 0;
}

/// <summary>The settings of business and steal missions.</summary>
public interface IForeignEconomicMissionsDataService : IRemoteDataManager
{
    int GetStealRewardAmount();

    float GetStealRewardResourcesAmount();

    int GetBusinessRewardAmount();

    float GetBusinessRewardResourcesAmount();

    float GetPositiveRelationsImpact();

    float GetNegativeRelationsImpact();

    float GetRiskToBeingSpotted();

    float GetRiskToBeingKilled();

    float GetTimeForMission();
}

/// <inheritdoc cref="IForeignEconomicMissionsDataService"/>
public sealed class ForeignEconomicMissionsDataService
    : BaseRemoteDataManager<ForeignEconomicMissionsData>, IForeignEconomicMissionsDataService
{
    public override string GetSaveFileName() => "ForeignEconomicMissions.json";

    public int GetStealRewardAmount() => CurrentSettingsData.StealRewardAmount;

    public float GetStealRewardResourcesAmount() => CurrentSettingsData.StealRewardResourcesAmount;

    public int GetBusinessRewardAmount() => CurrentSettingsData.BusinessRewardAmount;

    public float GetBusinessRewardResourcesAmount() => CurrentSettingsData.BusinessRewardResourcesAmount;

    public float GetPositiveRelationsImpact() => CurrentSettingsData.PositiveRelationsImpact;

    public float GetNegativeRelationsImpact() => CurrentSettingsData.NegativeRelationsImpact;

    public float GetRiskToBeingSpotted() => CurrentSettingsData.RiskToBeingSpotted;

    public float GetRiskToBeingKilled() => CurrentSettingsData.RiskToBeingKilled;

    public float GetTimeForMission() => CurrentSettingsData.TimeForMission;

    public override void CheckAndUpdatedSettingsData() { }

    /// <summary>
    /// The defaults are the property initializers of the data class, so change them there.
    /// </summary>
    protected override ForeignEconomicMissionsData GenerateDefaultSettings() => new();
}
