namespace Game.World.Effects;

/// <summary>Judges conditions that ask a country for a level.</summary>
/// <typeparam name="T">The kind of condition that it takes.</typeparam>
public abstract class BaseConditionsHandler<T> : IConditionsHandler where T : IConditionInfo
{
    public bool IsCanProcessing(IGameConditionData condition) => condition.Info is T;

    public ConditionResultData ProcessingCondition(IGameConditionData condition) => new(
        condition,
        condition.Info is T info && condition.GetSourceKey(ConditionSource.Country) is { } countryKey && GetConditionResult(info, countryKey));

    protected abstract bool GetConditionResult(T condition, string countryKey);
}
