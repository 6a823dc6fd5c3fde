namespace Game.World.Effects;

/// <inheritdoc cref="IConditionsContainerInfo"/>
public sealed class ConditionsContainerInfo : IConditionsContainerInfo
{
    public List<BaseConditionInfo> Conditions { get; set; } = [];

    IReadOnlyList<IConditionInfo> IConditionsContainerInfo.Conditions => Conditions;

    public string GetDescription() => string.Concat(Conditions.Select(condition => condition.Description + "\n"));
}
