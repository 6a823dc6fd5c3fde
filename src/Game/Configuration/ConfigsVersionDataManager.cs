namespace Game.Configuration;

/// <summary>Keeps the manifest of the data sets.</summary>
public sealed class ConfigsVersionDataManager : BaseRemoteDataManager<ConfigsVersionData>, IConfigsVersionProvider
{
    public override string GetSaveFileName() => "ConfigsManifest.json";

    public int GetConfigVersion(string configName) => CurrentSettingsData.GetConfigVersion(configName);

    public override void CheckAndUpdatedSettingsData() { }

    // Nothing that is played depends on the manifest.
    protected override ConfigsVersionData GenerateDefaultSettings() => new() { Versions = [new ConfigVersionData { Name = "ConfigsManifest" }] };
}
