using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Newtonsoft.Json;

namespace Game.World.Buildings;

/// <summary>How far industries may be raised, country by country.</summary>
public sealed class UpgradeBuildingsLimitData : IRemoteConfigsData
{
    public int Version { get; set; }
    public int DefaultUpgradeLimit { get; set; }
    public List<CountryBuildingsUpgradeLimitData> BuildingsLimitDatas { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => DefaultUpgradeLimit > 0 && BuildingsLimitDatas is { Count: > 0 };
}

/// <summary>How far the industries of one country may be raised.</summary>
public sealed class CountryBuildingsUpgradeLimitData
{
    public string CountryKey { get; set; } = "";
    public List<BuildingUpgradeLimitData> Limits { get; set; } = [];
}

/// <summary>How far one industry may be raised in one country. 0 stands for the usual limit.</summary>
public sealed class BuildingUpgradeLimitData
{
    public string BuildingKey { get; set; } = "";
    public int MaxLevelCapacity { get; set; }
    public int MaxLevelSpeed { get; set; }
}

/// <summary>Says how far an industry may be raised in a country.</summary>
public interface IUpgradeLimitsDataManager : IRemoteDataManager
{
    int GetCapacityUpgradeLimit(string countryKey, string buildingKey);

    int GetSpeedUpgradeLimit(string countryKey, string buildingKey);
}

/// <inheritdoc cref="IUpgradeLimitsDataManager"/>
public sealed class UpgradeBuildingsDataManager : BaseRemoteDataManager<UpgradeBuildingsLimitData>, IUpgradeLimitsDataManager
{
    /// <summary>The highest level of upgrades, if the data set names none.</summary>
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

/// <summary>Checks how far industries may be raised.</summary>
public sealed class UpgradeBuildingsLimitCheck : ContentCheck
{
    protected override string FileName => "JSON/UpgradeBuildingsLimit.json";

    protected override void Check()
    {
        foreach (var country in Content.Read<UpgradeBuildingsLimitData>(FileName).BuildingsLimitDatas)
        {
            RequireCountry(country.CountryKey, country.CountryKey);
            foreach (var limit in country.Limits)
                RequireKnown(country.CountryKey, limit.BuildingKey, BuildingKeys.Industries, "ProductionsBuildings.json");
        }
    }
}
