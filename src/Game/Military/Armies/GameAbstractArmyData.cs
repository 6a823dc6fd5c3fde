/*
 * Adds nothing to the base army, whose copy constructor duplicates units and upgrades.
 */
namespace Game.Military.Armies;

/// <inheritdoc cref="IGameAbstractArmyData"/>
public sealed class GameAbstractArmyData : GameArmyData, IGameAbstractArmyData
{
    public GameAbstractArmyData() { }

    public GameAbstractArmyData(GameArmyData source) : base(source) { }
}
