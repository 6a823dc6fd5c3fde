namespace Game.World.Effects;

/// <summary>Finds out whether a country fulfils what its units and factories need.</summary>
public interface IWorldConditionsManager
{
    ConditionsResultsContainerData GetConditionsResults(IGameConditionsContainerData? conditions);

    ConditionResultData GetConditionResult(IGameConditionData condition);

    GameConditionsContainerData GenerateConditionsContainerGameData(IConditionsContainerInfo? conditions, string? playerKey, string? countryKey);

    GameConditionData GenerateConditionGameData(IConditionInfo condition, string? playerKey, string? countryKey);
}
