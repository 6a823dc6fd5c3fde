using System.Text.Json.Serialization;

namespace ContentBuilder.Records;

/// <summary>One step of an upgrade track: what it costs to reach and what it gives.</summary>
public sealed record TrackLevel(
    string Key, string Name, int Level, double Price, double Value, IReadOnlyList<object> Effects, string Description)
{
    [JsonPropertyName("$type"), JsonPropertyOrder(-1)]
    public string Type => "Game.Economy.Upgrades.UpgradeLeveData, Game";
}
