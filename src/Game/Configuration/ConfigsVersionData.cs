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
