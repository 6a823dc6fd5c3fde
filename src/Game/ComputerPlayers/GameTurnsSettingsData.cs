using Game.Configuration;
using Newtonsoft.Json;

namespace Game.ComputerPlayers;

/// <summary>When computer countries act, and what they like to do.</summary>
public sealed class GameTurnsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public float SecondsForTurn { get; set; }

    /// <summary>The most that chance adds to a country's points, or takes from them.</summary>
    public float RandomActionPointsForEveryCountry { get; set; }

    /// <summary>Earlier countries go first when two have gathered as much.</summary>
    public List<CountryAIData> CountryAIData { get; set; } = [];

    [JsonIgnore]
    public bool IsValidate => SecondsForTurn > 0 && RandomActionPointsForEveryCountry > 0 && CountryAIData is { Count: > 0 };
}
