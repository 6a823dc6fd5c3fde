using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Events.Story;

/// <summary>The chapters of the story.</summary>
public sealed class StorylineConfigData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<StorylineChapterData> Chapters { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => true;
}
