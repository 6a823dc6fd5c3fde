namespace Engine.Objects.Creation;

/// <summary>Takes one object out of the game: back to its pool, or for good.</summary>
public interface IObjectDestroyer
{
    event Action? OnDestroyed;

    void TryPush();
}
