using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Progress.SkillTree;

/// <summary>The skills of the tree.</summary>
public sealed class SkillTreeRemoteConfigData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<SkillTreeElement> Skills { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => Skills is { Count: > 0 };
}
