namespace Game.Session;

/// <summary>Notes where the player wants to go, in a game that shows no scenes.</summary>
public sealed class WishedScene : IGameScenesManager
{
    public event Action? OnSceneChanged;

    public event Action<ISceneController>? OnSceneReadyToStart { add { } remove { } }

    public SceneType CurrentScene => TargetScene;

    public SceneType TargetScene { get; private set; }

    public Task LoadSceneAsync(SceneType target, bool isUseLoadingScene)
    {
        TargetScene = target;
        OnSceneChanged?.Invoke();
        return Task.CompletedTask;
    }
}
