namespace Game.Session;

/// <summary>Brings the game into a state in which worlds can be made and loaded.</summary>
public interface IGameInitializer
{
    Task Init();
}
