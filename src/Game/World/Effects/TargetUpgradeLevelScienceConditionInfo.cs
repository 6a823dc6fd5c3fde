namespace Game.World.Effects;

/// <inheritdoc cref="ITargetUpgradeLevelScienceConditionInfo"/>
public sealed class TargetUpgradeLevelScienceConditionInfo : BaseConditionInfo, ITargetUpgradeLevelScienceConditionInfo
{
    public int TargetLevel { get; set; }
}
