using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Economy.Science;

/// <summary>The settings of science.</summary>
public sealed class ScienceSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public ScienceInfo? ScienceInfo { get; set; }

    [JsonIgnore]
    public bool IsValidate => ScienceInfo?.ScienceUpgrade.HasSoundPrices() == true;
}
