namespace Game.Session;

/// <summary>Shows the date.</summary>
public interface IGameDateSubscriber
{
    void Invoke(string date);
}
