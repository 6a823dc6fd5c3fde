namespace Game.World.Effects;

/// <summary>Conditions asked of one player and country.</summary>
public interface IGameConditionsContainerData
{
    IReadOnlyList<IGameConditionData> Conditions { get; }

    /// <summary>The terms of all conditions, each on a line of its own.</summary>
    string GetDescription() => string.Concat(Conditions.Select(condition => condition.Info.Description + "\n"));
}
