namespace Game.World.Effects;

/// <summary>Conditions asked of one player and country.</summary>
public interface IGameConditionsContainerData
{
    IReadOnlyList<IGameConditionData> Conditions { get; }

    /// <summary>The terms of all conditions, each on a line of its own.</summary>
    string GetDescription() => string.Concat(Conditions.Select(condition => condition.Info.Description + "\n"));
}

/// <inheritdoc cref="IGameConditionsContainerData"/>
public sealed class GameConditionsContainerData : IGameConditionsContainerData
{
    public List<GameConditionData> Conditions { get; init; } = [];

    IReadOnlyList<IGameConditionData> IGameConditionsContainerData.Conditions => Conditions;
}

/// <summary>A condition asked of one player and country.</summary>
public interface IGameConditionData
{
    IConditionInfo Info { get; }
    IReadOnlyDictionary<ConditionSource, string> Sources { get; }

    /// <returns>None when the condition isn't asked of such a source.</returns>
    string? GetSourceKey(ConditionSource source);
}

/// <inheritdoc cref="IGameConditionData"/>
public sealed class GameConditionData : IGameConditionData
{
    public required IConditionInfo Info { get; init; }
    public Dictionary<ConditionSource, string> Sources { get; init; } = [];

    IReadOnlyDictionary<ConditionSource, string> IGameConditionData.Sources => Sources;

    public string? GetSourceKey(ConditionSource source) => Sources.GetValueOrDefault(source);
}

/// <summary>The country or player that a condition is checked for.</summary>
public enum ConditionSource
{
    Player = 0,
    Country = 1,
}

/// <summary>Which conditions hold, and whether that is enough.</summary>
public sealed class ConditionsResultsContainerData : IGameConditionsContainerData
{
    public List<ConditionResultData> ConditionsResults { get; init; } = [];

    public IReadOnlyList<IGameConditionData> Conditions => [.. ConditionsResults.Select(result => result.Condition)];

    public bool GetFinalResult() => ConditionsResults.TrueForAll(result => result.Result);
}

/// <summary>Whether a condition holds.</summary>
public sealed record ConditionResultData(IGameConditionData Condition, bool Result);
