using Foundation.Services;
using Game.Economy.Science;
using Game.Military.Armies;
using Game.World.Countries;

namespace Game.World.Effects;

/// <summary>Finds out whether a country fulfils what its units and factories need.</summary>
public interface IWorldConditionsManager
{
    ConditionsResultsContainerData GetConditionsResults(IGameConditionsContainerData? conditions);

    ConditionResultData GetConditionResult(IGameConditionData condition);

    /// <summary>
    /// Whether a country fulfils all of them, without naming the missing ones: called for each price, so it makes no garbage.
    /// </summary>
    bool AreFulfilled(IConditionsContainerInfo conditions, string countryKey);

    GameConditionsContainerData GenerateConditionsContainerGameData(
        IConditionsContainerInfo? conditions, string? playerKey, string? countryKey);

    GameConditionData GenerateConditionGameData(IConditionInfo condition, string? playerKey, string? countryKey);
}

/// <inheritdoc cref="IWorldConditionsManager"/>
public sealed partial class WorldConditionsManager : IWorldConditionsManager
{
    [Service] private IReadOnlyList<IConditionsHandler> _conditionsHandlers;

    public ConditionsResultsContainerData GetConditionsResults(IGameConditionsContainerData? conditions) =>
        new() { ConditionsResults = [.. conditions?.Conditions.Select(GetConditionResult) ?? []] };

    /// <returns>A condition without a handler doesn't hold.</returns>
    public ConditionResultData GetConditionResult(IGameConditionData condition) =>
        _conditionsHandlers.FirstOrDefault(handler => handler.IsCanProcessing(condition))?.ProcessingCondition(condition)
        ?? new ConditionResultData(condition, Result: false);

    public bool AreFulfilled(IConditionsContainerInfo conditions, string countryKey)
    {
        for (var i = 0; i < conditions.Conditions.Count; i++)
            if (!IsFulfilled(conditions.Conditions[i], countryKey))
                return false;

        return true;
    }

    public GameConditionsContainerData GenerateConditionsContainerGameData(
        IConditionsContainerInfo? conditions, string? playerKey, string? countryKey) =>
        new()
        {
            Conditions = [.. conditions?.Conditions.Select(condition => GenerateConditionGameData(condition, playerKey, countryKey)) ?? []],
        };

    public GameConditionData GenerateConditionGameData(IConditionInfo condition, string? playerKey, string? countryKey)
    {
        var game = new GameConditionData { Info = condition };
        if (!string.IsNullOrEmpty(playerKey))
            game.Sources[ConditionSource.Player] = playerKey;
        if (!string.IsNullOrEmpty(countryKey))
            game.Sources[ConditionSource.Country] = countryKey;

        return game;
    }

    private bool IsFulfilled(IConditionInfo condition, string countryKey)
    {
        for (var i = 0; i < _conditionsHandlers.Count; i++)
            if (_conditionsHandlers[i].IsFulfilled(condition, countryKey) is { } result)
                return result;

        return false;
    }
}

/// <summary>Judges one kind of condition.</summary>
public interface IConditionsHandler
{
    ConditionResultData ProcessingCondition(IGameConditionData condition);

    bool IsCanProcessing(IGameConditionData condition);

    /// <returns>None when it is a condition of another kind.</returns>
    bool? IsFulfilled(IConditionInfo condition, string countryKey);
}

/// <summary>Judges conditions that ask a country for a level.</summary>
/// <typeparam name="T">The kind of condition that it takes.</typeparam>
public abstract class BaseConditionsHandler<T> : IConditionsHandler where T : IConditionInfo
{
    public bool IsCanProcessing(IGameConditionData condition) => condition.Info is T;

    public ConditionResultData ProcessingCondition(IGameConditionData condition) => new(
        condition, condition.GetSourceKey(ConditionSource.Country) is { } countryKey && IsFulfilled(condition.Info, countryKey) == true);

    public bool? IsFulfilled(IConditionInfo condition, string countryKey) =>
        condition is T info ? GetConditionResult(info, countryKey) : null;

    protected abstract bool GetConditionResult(T condition, string countryKey);
}

/// <summary>Colonies get the weapons that their owner's home knows.</summary>
public sealed partial class MilitaryConditionsHandler : BaseConditionsHandler<ITargetMilitaryUpgradeLevelConditionInfo>
{
    [Service] private IWorldMilitaryManager _military;
    [Service] private IWorldCountriesManager _countries;

    protected override bool GetConditionResult(ITargetMilitaryUpgradeLevelConditionInfo condition, string countryKey) =>
        _countries.GetCountryOwner(countryKey) is { } owner
        && _military.GetCountryMilitaryData(owner.BaseCountryKey)?.MilitaryUpgrade?.CurrentUpgradeLevel >= condition.TargetLevel;
}

/// <summary>Every country needs the science for its factories itself.</summary>
public sealed partial class ScienceConditionsHandler : BaseConditionsHandler<ITargetUpgradeLevelScienceConditionInfo>
{
    [Service] private IWorldScienceManager _science;

    protected override bool GetConditionResult(ITargetUpgradeLevelScienceConditionInfo condition, string countryKey) =>
        _science.GetCountryScienceData(countryKey)?.ScienceUpgrade?.CurrentUpgradeLevel >= condition.TargetLevel;
}
