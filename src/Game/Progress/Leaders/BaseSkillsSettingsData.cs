using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Progress.Leaders;

/// <summary>A table that gives every owner a skill.</summary>
public abstract class BaseSkillsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<EntitySkillData> Skills { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => Skills is { Count: > 0 };
}
