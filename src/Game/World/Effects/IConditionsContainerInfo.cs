namespace Game.World.Effects;

/// <summary>All conditions that must hold together.</summary>
public interface IConditionsContainerInfo
{
    IReadOnlyList<IConditionInfo> Conditions { get; }

    /// <summary>The terms of all conditions, each on a line of its own.</summary>
    string GetDescription();
}
