using Engine;
using Engine.Widgets;
using Foundation.Time;

namespace Client;

/// <summary>Puts the game together and opens its first scene.</summary>
public static class GameClient
{
    public static void Open(GameProgram program)
    {
        program.Scenes.Plan("Loader", scene => scene.Add(new Canvas { Children = [new Globe()] }));
        program.Start();
        program.Scenes.Load("Loader").Forget();
    }
}
