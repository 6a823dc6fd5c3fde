namespace Game.World.Effects;

/// <inheritdoc cref="ITargetMilitaryUpgradeLevelConditionInfo"/>
public sealed class TargetMilitaryUpgradeLevelConditionInfo : BaseConditionInfo, ITargetMilitaryUpgradeLevelConditionInfo
{
    public int TargetLevel { get; set; }
}
