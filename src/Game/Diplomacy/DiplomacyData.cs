using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Diplomacy;

/// <summary>How relations change, and what players say to each other.</summary>
public sealed class DiplomacyData : IRemoteConfigsData
{
    public int Version { get; set; }
    public int TradeDiplomacyPoints { get; set; } = 5;
    public int PointsFromWar { get; set; } = 25;
    public int PointsFromLiberation { get; set; } = 50;

    /// <summary>From here on the other player is an ally.</summary>
    public int PointsToVassalize { get; set; } = 100;

    public int PointsFromFriendlyMessage { get; set; } = 5;

    /// <summary>How much of a resource one player sells before he has to replenish.</summary>
    public int MaxTradeResources { get; set; } = 20;

    public float ReplenishCooldown { get; set; } = 1200;
    public List<DiplomacyMessage> DiplomacyMessages { get; set; } = [];
    public List<string> PlayerFriendlyMessages { get; set; } = [];
    public List<string> PlayerNeutralMessages { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate =>
        DiplomacyMessages is { Count: > 0 } && PlayerFriendlyMessages is { Count: > 0 } && PlayerNeutralMessages is { Count: > 0 };
}
