namespace Game.NewGame.CustomGames;

/// <summary>Calls everybody who changes a new world for a custom game.</summary>
public interface ICustomDebugProvider
{
    void RegisterInitializer(ICustomDebug receiver);

    void ForceInit();
}
