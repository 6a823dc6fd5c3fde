using Game.Configuration;

namespace Game.Diplomacy;

/// <inheritdoc cref="IForeignEconomicMissionsDataService"/>
public sealed class ForeignEconomicMissionsDataService : BaseRemoteDataManager<ForeignEconomicMissionsData>, IForeignEconomicMissionsDataService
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

    protected override ForeignEconomicMissionsData GenerateDefaultSettings() => new();
}
