using Newtonsoft.Json;

namespace Game.Configuration;

/// <summary>The manifest: which data sets ship, and in which version.</summary>
public sealed class ConfigsVersionData : IRemoteConfigsData
{
    private Dictionary<string, int>? _versions;

    public int Version { get; set; }
    public List<ConfigVersionData> Versions { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => Versions is { Count: > 0 };

    public int GetConfigVersion(string configName)
    {
        _versions ??= Versions.ToDictionary(version => version.Name, version => version.Version);
        return _versions.GetValueOrDefault(configName);
    }
}

/// <summary>The version of one data set in the manifest.</summary>
public sealed class ConfigVersionData
{
    public string Name { get; set; } = "";
    public int Version { get; set; }
}

/// <summary>Says which version of a data set ships with the game.</summary>
public interface IConfigsVersionProvider : IRemoteDataManager
{
    /// <returns>0 when the manifest doesn't list it.</returns>
    int GetConfigVersion(string configName);
}

/// <summary>Keeps the manifest of the data sets.</summary>
public sealed class ConfigsVersionDataManager : BaseRemoteDataManager<ConfigsVersionData>, IConfigsVersionProvider
{
    public override string GetSaveFileName() => "ConfigsManifest.json";

    public int GetConfigVersion(string configName) => CurrentSettingsData.GetConfigVersion(configName);

    public override void CheckAndUpdatedSettingsData() { }

    // The game can be played without its manifest, so an empty one will do.
    protected override ConfigsVersionData GenerateDefaultSettings() =>
        new() { Versions = [new ConfigVersionData { Name = "ConfigsManifest" }] };
}
