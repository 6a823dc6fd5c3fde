namespace Game.Military.Armies;

/// <summary>An army that fights in numbers only.</summary>
public interface IGameAbstractArmyData : IGameArmyData;
