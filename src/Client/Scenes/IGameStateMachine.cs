namespace Client.Scenes;

/// <summary>Tells those who aren't part of the scene themselves how the frames of a session pass.</summary>
public interface IGameStateMachine
{
    event Action? OnUpdated;

    event Action? OnFixedUpdated;

    /// <summary>Raised when everything in the scene has had its frame.</summary>
    event Action? OnLateUpdated;
}
