using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Progress.Leaders;

/// <summary>The leaders of all countries.</summary>
public sealed class LeadersSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<LeaderInfo> Leaders { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => Leaders is { Count: > 0 };
}
