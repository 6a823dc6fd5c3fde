namespace Game.Session;

/// <summary>Leads the player from scene to scene.</summary>
public interface IGameScenesManager
{
    event Action? OnSceneChanged;

    /// <summary>The next scene is prepared. Whoever shows the loading screen starts it.</summary>
    event Action<ISceneController>? OnSceneReadyToStart;

    SceneType CurrentScene { get; }

    SceneType TargetScene { get; }

    /// <param name="isUseLoadingScene">False only for the loading scene itself, which fetches the scene that comes after it.</param>
    Task LoadSceneAsync(SceneType target, bool isUseLoadingScene);
}
