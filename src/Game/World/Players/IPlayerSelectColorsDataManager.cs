namespace Game.World.Players;

/// <summary>The colours that a player can choose from for a new game.</summary>
public interface IPlayerSelectColorsDataManager : IGameColorsDataManager;
