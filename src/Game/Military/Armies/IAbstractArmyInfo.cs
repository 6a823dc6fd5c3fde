namespace Game.Military.Armies;

/// <summary>An army that fights in numbers and is never seen on the map.</summary>
public interface IAbstractArmyInfo : IArmyInfo;
