using Engine.Objects;
using Foundation.Time;
using Game.Session;

namespace Client.Scenes;

/// <inheritdoc cref="ISceneController"/>
public abstract class BaseSceneController : Component, ISceneController
{
    public bool IsStared { get; protected set; }

    public abstract Task InitScene();

    public abstract Task StartScene();

    public abstract Task DisposeScene();

    public Task WaitToStartScene() => Frames.Until(() => IsStared).AsTask();
}
