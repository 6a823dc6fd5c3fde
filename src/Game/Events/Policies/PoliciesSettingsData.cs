using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Events.Policies;

/// <summary>The catalogue of policies.</summary>
public sealed class PoliciesSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }

    /// <summary>Seconds of play until the player chooses again.</summary>
    public float PoliciesRefreshTimeSeconds { get; set; } = 300;

    public List<PoliciesCardInfo> PoliciesCardsInfo { get; set; } = [];

    // Without a length, the choice would come back as soon as it is made.
    [JsonIgnore]
    public bool IsValidate => PoliciesRefreshTimeSeconds > 0 && PoliciesCardsInfo is { Count: > 0 };
}
