/*
 * Holds the managers read from configuration, and counts as valid only with at least one manager,
 * no negative purchase price and sound upgrade prices.
 */
using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Rewards.Managers;

/// <summary>The catalogue of country managers.</summary>
public sealed class CountryManagersConfig : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<CountryManagerConfig> Managers { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate =>
        Managers is { Count: > 0 } && Managers.TrueForAll(manager => manager.PurchasePrice >= 0 && manager.UpgradeData.HasSoundPrices());
}
