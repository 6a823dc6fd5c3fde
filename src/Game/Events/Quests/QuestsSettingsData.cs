/*
 * Holds the quest presets with their version, and counts as valid only with at least one quest.
 */
using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Events.Quests;

/// <summary>The catalogue of quests.</summary>
public sealed class QuestsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<QuestData> QuestsPressets { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => QuestsPressets is { Count: > 0 };
}
