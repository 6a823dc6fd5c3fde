/*
 * Wraps the military tracks with a version for the remote settings; they are valid only if Info
 * exists and both tracks pass HasSoundPrices.
 */
using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Military.Armies;

/// <summary>The settings of the military tracks.</summary>
public sealed class MilitarySettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public MilitaryInfo? Info { get; set; }

    [JsonIgnore]
    public bool IsValidate => Info?.GetAllUpgrades().All(upgrade => upgrade.HasSoundPrices()) == true;
}
