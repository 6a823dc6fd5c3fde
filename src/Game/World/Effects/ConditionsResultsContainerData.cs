namespace Game.World.Effects;

/// <summary>Which conditions hold, and whether that is enough.</summary>
public sealed class ConditionsResultsContainerData : IGameConditionsContainerData
{
    public List<ConditionResultData> ConditionsResults { get; init; } = [];

    public IReadOnlyList<IGameConditionData> Conditions => [.. ConditionsResults.Select(result => result.Condition)];

    public bool GetFinalResult() => ConditionsResults.TrueForAll(result => result.Result);
}
