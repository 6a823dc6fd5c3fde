namespace Game.World.Effects;

/// <summary>Asks for a science level of the country itself.</summary>
public interface ITargetUpgradeLevelScienceConditionInfo : IConditionInfo
{
    int TargetLevel { get; }
}
