namespace Game.Session;

/// <summary>Tells the date to everyone who shows it.</summary>
public interface IGameDateObserver
{
    void RegisterListener(IGameDateSubscriber subscriber);

    void UnregisterListener(IGameDateSubscriber subscriber);
}
