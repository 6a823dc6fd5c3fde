namespace Game.World.Effects;

/// <inheritdoc cref="IWorldConditionsManager"/>
public sealed class WorldConditionsManager : IWorldConditionsManager
{
    private IReadOnlyList<IConditionsHandler> _conditionsHandlers = [];

    public void Construct(IReadOnlyList<IConditionsHandler> conditionsHandlers) => _conditionsHandlers = conditionsHandlers;

    public ConditionsResultsContainerData GetConditionsResults(IGameConditionsContainerData? conditions) =>
        new() { ConditionsResults = [.. conditions?.Conditions.Select(GetConditionResult) ?? []] };

    /// <returns>A condition that nobody can judge doesn't hold.</returns>
    public ConditionResultData GetConditionResult(IGameConditionData condition) =>
        _conditionsHandlers.FirstOrDefault(handler => handler.IsCanProcessing(condition))?.ProcessingCondition(condition)
        ?? new ConditionResultData(condition, Result: false);

    public GameConditionsContainerData GenerateConditionsContainerGameData(IConditionsContainerInfo? conditions, string? playerKey, string? countryKey) =>
        new() { Conditions = [.. conditions?.Conditions.Select(condition => GenerateConditionGameData(condition, playerKey, countryKey)) ?? []] };

    public GameConditionData GenerateConditionGameData(IConditionInfo condition, string? playerKey, string? countryKey)
    {
        var game = new GameConditionData { Info = condition };
        if (!string.IsNullOrEmpty(playerKey))
            game.Sources[ConditionSource.Player] = playerKey;
        if (!string.IsNullOrEmpty(countryKey))
            game.Sources[ConditionSource.Country] = countryKey;

        return game;
    }
}
