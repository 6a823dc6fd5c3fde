namespace Game.Session;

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
