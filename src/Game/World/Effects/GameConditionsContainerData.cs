namespace Game.World.Effects;

/// <inheritdoc cref="IGameConditionsContainerData"/>
public sealed class GameConditionsContainerData : IGameConditionsContainerData
{
    public List<GameConditionData> Conditions { get; init; } = [];

    IReadOnlyList<IGameConditionData> IGameConditionsContainerData.Conditions => Conditions;
}
