namespace Game.World.Effects;

/// <summary>Judges one kind of condition.</summary>
public interface IConditionsHandler
{
    ConditionResultData ProcessingCondition(IGameConditionData condition);

    bool IsCanProcessing(IGameConditionData condition);
}
