namespace Game.World.Effects;

/// <summary>Asks for a level of a building. Nothing in the game grants it yet.</summary>
public interface ITargetBuildingConditionInfo : IConditionInfo
{
    string TargetBuildingKey { get; }
    int TargetBuildingUpgradeLevel { get; }
}
