using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Economy.Trading;

/// <summary>The settings of trading.</summary>
public sealed class TradingsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public TradingMissionSettingsData? MissionSettings { get; set; }
    public List<TradingMissionGeneratingSettingsData> GeneratingSettings { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => MissionSettings?.GetAllUpgrades().All(upgrade => upgrade.HasSoundPrices()) == true && GeneratingSettings is { Count: > 0 };
}
