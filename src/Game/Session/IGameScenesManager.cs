using Foundation.Services;

namespace Game.Session;

/// <summary>Leads the player from scene to scene.</summary>
public interface IGameScenesManager
{
    event Action? OnSceneChanged;

    /// <summary>The next scene is prepared. The loading screen starts it.</summary>
    event Action<ISceneController>? OnSceneReadyToStart;

    SceneType CurrentScene { get; }

    SceneType TargetScene { get; }

    /// <param name="isUseLoadingScene">False only for the loading scene itself, which then loads the next scene.</param>
    Task LoadSceneAsync(SceneType target, bool isUseLoadingScene);
}

/// <summary>Notes the scene that the game asks for, in programs without scenes.</summary>
public sealed class RequestedScene : IGameScenesManager
{
    public event Action? OnSceneChanged;

    public event Action<ISceneController>? OnSceneReadyToStart { add { } remove { } }

    public SceneType CurrentScene => TargetScene;

    public SceneType TargetScene { get; private set; }

    public Task LoadSceneAsync(SceneType target, bool isUseLoadingScene)
    {
        TargetScene = target;
        OnSceneChanged.Tell();
        return Task.CompletedTask;
    }
}

/// <summary>Leads one scene from its loading to its end.</summary>
public interface ISceneController
{
    bool IsStared { get; }

    /// <summary>Prepares the scene behind the loading screen.</summary>
    Task InitScene();

    /// <summary>Lets the player in.</summary>
    Task StartScene();

    Task DisposeScene();

    Task WaitToStartScene();
}

/// <summary>The scenes of the game.</summary>
public enum SceneType
{
    Loader = 0,
    MainMenu = 1,
    Loading = 2,
    Gameplay = 3,
}
