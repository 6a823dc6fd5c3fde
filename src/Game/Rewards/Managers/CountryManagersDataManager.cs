using Game.Configuration;

namespace Game.Rewards.Managers;

/// <inheritdoc cref="ICountryManagersDataManager"/>
public sealed class CountryManagersDataManager : BaseRemoteDataManager<CountryManagersConfig>, ICountryManagersDataManager
{
    public override string GetSaveFileName() => "CountryManagersConfig.json";

    public IReadOnlyList<CountryManagerConfig> GetAllManagersSettings() => CurrentSettingsData.Managers;

    public override void CheckAndUpdatedSettingsData()
    {
        foreach (var manager in CurrentSettingsData.Managers)
            manager.UpgradeData.Icon = Pictures.Get(manager.Key, "manager");
    }
}
