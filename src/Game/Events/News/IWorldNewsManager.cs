namespace Game.Events.News;

/// <summary>What the world talks about.</summary>
public interface IWorldNewsManager
{
    void Init();
}
