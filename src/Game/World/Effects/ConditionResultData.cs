namespace Game.World.Effects;

/// <summary>Whether a condition holds.</summary>
public sealed record ConditionResultData(IGameConditionData Condition, bool Result);
