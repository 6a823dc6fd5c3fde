namespace Game.World.Records;

/// <summary>An army that exists in numbers only.</summary>
public sealed class PlayerAbstractArmyData : PlayerArmyData;
