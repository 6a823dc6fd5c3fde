using Game.Configuration;

namespace Game.World.Buildings;

/// <inheritdoc cref="IUpgradeLimitsDataManager"/>
public sealed class UpgradeBuildingsDataManager : BaseRemoteDataManager<UpgradeBuildingsLimitData>, IUpgradeLimitsDataManager
{
    private const int UsualLimit = 5;

    private readonly Dictionary<(string Country, string Building), BuildingUpgradeLimitData> _limits = [];

    public override string GetSaveFileName() => "UpgradeBuildingsLimit.json";

    public int GetCapacityUpgradeLimit(string countryKey, string buildingKey) =>
        OrDefault(GetUpgradeBuildingLimitData(countryKey, buildingKey)?.MaxLevelCapacity);

    public int GetSpeedUpgradeLimit(string countryKey, string buildingKey) =>
        OrDefault(GetUpgradeBuildingLimitData(countryKey, buildingKey)?.MaxLevelSpeed);

    /// <returns>None where the usual limit holds.</returns>
    public BuildingUpgradeLimitData? GetUpgradeBuildingLimitData(string countryKey, string buildingKey) =>
        _limits.GetValueOrDefault((countryKey, buildingKey));

    public override void CheckAndUpdatedSettingsData()
    {
        _limits.Clear();
        foreach (var country in CurrentSettingsData.BuildingsLimitDatas)
            foreach (var limit in country.Limits)
                _limits[(country.CountryKey, limit.BuildingKey)] = limit;
    }

    protected override void Complete(UpgradeBuildingsLimitData shipped)
    {
        if (shipped.DefaultUpgradeLimit < 1)
            shipped.DefaultUpgradeLimit = UsualLimit;
    }

    private int OrDefault(int? limit) => limit > 0 ? limit.Value : CurrentSettingsData.DefaultUpgradeLimit;
}
