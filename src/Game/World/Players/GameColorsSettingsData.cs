using Game.Configuration;
using Newtonsoft.Json;

namespace Game.World.Players;

/// <summary>A list of player colours.</summary>
public sealed class GameColorsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<ColorData> PlayerColors { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => PlayerColors is { Count: > 0 };
}
