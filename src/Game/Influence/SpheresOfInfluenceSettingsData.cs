using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Influence;

/// <summary>The settings of influence.</summary>
public sealed class SpheresOfInfluenceSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<SphereOfInfluenceSettingsData> SpheresOfInfluenceSettings { get; set; } = [];
    public SphereOfInfluenceWorldMapRewardSettingsData? WorldMapRewardSettings { get; set; }

    /// <summary>A failed revolt leaves this part of the followers: 2 leaves half of them.</summary>
    public float RevoltFailedFollowersDivideValue { get; set; }

    [JsonIgnore]
    public bool IsValidate =>
        WorldMapRewardSettings != null
        && SpheresOfInfluenceSettings is { Count: > 0 }
        && SpheresOfInfluenceSettings.TrueForAll(sphere => sphere.GetAllUpgrades().All(upgrade => upgrade.HasSoundPrices()));
}
