namespace Game.World.Effects;

/// <inheritdoc cref="IGameConditionData"/>
public sealed class GameConditionData : IGameConditionData
{
    public required IConditionInfo Info { get; init; }
    public Dictionary<ConditionSource, string> Sources { get; init; } = [];

    IReadOnlyDictionary<ConditionSource, string> IGameConditionData.Sources => Sources;

    public string? GetSourceKey(ConditionSource source) => Sources.GetValueOrDefault(source);
}
