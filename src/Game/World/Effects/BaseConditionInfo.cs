namespace Game.World.Effects;

/// <inheritdoc cref="IConditionInfo"/>
public abstract class BaseConditionInfo : IConditionInfo
{
    public string Description { get; set; } = "";
}
