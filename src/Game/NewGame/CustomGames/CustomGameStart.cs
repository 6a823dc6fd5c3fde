using Foundation.Logging;
using Foundation.Services;
using Game.World;

namespace Game.NewGame.CustomGames;

/// <summary>Applies the rules of a custom game to its world.</summary>
public sealed partial class CustomGameStart
{
    [Service] private IWorldDataManager _worldData;
    [Service] private ICustomDataService _customData;
    [Service] private CustomDataHandlersInitializer _rules;

    public void Apply()
    {
        if (_worldData.GetCurrentWorldData() is not { } world)
            return;

        // The service outlives the world: it may still hold the rules of the last game.
        var rules = world.GetCustomData() is { IsInitialized: true } own ? own : null;
        _customData.SetCustomMode(rules != null);
        if (rules == null)
            return;

        _customData.SetCustomData(rules);
        _rules.CustomInit(rules);
        LoggingSystem.Log("[GameManager] Custom data is loaded!", LogChannel.GameService);
    }
}
