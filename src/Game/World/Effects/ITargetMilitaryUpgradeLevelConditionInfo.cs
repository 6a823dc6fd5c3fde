namespace Game.World.Effects;

/// <summary>Asks for a military level in the owner's base country.</summary>
public interface ITargetMilitaryUpgradeLevelConditionInfo : IConditionInfo
{
    int TargetLevel { get; }
}
