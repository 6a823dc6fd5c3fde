namespace Game.Session;

/// <summary>The scenes of the game.</summary>
public enum SceneType
{
    Loader = 0,
    MainMenu = 1,
    Loading = 2,
    Gameplay = 3,
}
