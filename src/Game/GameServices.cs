using Foundation.Services;
using Game.Configuration;

namespace Game;

/// <summary>Registers all rules of the game: what lives as long as the program, and what lives as long as one world.</summary>
public static class GameServices
{
    /// <summary>Everything that outlasts a world: data sets, saves, the making of worlds.</summary>
    public static Container AddGame(this Container services, GameFolders folders)
    {
        services.AddGameData(folders);
        services.AddProgramServicesToCome();
        return services;
    }

    /// <summary>Everything that belongs to one world. Its container is the child of the program's.</summary>
    public static Container AddWorld(this Container services)
    {
        // What isn't built yet comes first: the last one who answers to an interface is the one who is asked.
        services.AddServicesToCome();
        return services;
    }
}
