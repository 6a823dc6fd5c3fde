using Client.Map;
using Engine;
using Foundation.Storage;
using Foundation.Time;
using Game.Configuration;
using Game;

namespace Client;

/// <summary>Puts the game together and opens its first scene.</summary>
public static class GameClient
{
#if DEBUG
    private const bool UsesSavedCopies = false;
#else
    private const bool UsesSavedCopies = true;
#endif

    public static void Open(GameProgram program)
    {
        program.Services.AddGame(new GameFolders(ContentFolder.Path, program.Services.Get<DataFolder>().Path), UsesSavedCopies);
        program.Scenes.Plan("Loader", WorldTour.Compose);
        program.Start();
        program.Scenes.Load("Loader").Forget();
    }
}
