namespace Game.World.Effects;

/// <inheritdoc cref="ITargetBuildingConditionInfo"/>
public sealed class TargetBuildingConditionInfo : BaseConditionInfo, ITargetBuildingConditionInfo
{
    public string TargetBuildingKey { get; set; } = "";
    public int TargetBuildingUpgradeLevel { get; set; }
}
