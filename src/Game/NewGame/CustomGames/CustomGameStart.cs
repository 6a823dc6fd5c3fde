using Foundation.Logging;
using Game.World;

namespace Game.NewGame.CustomGames;

/// <summary>Lets a world be played by the rules that its player made up, if it has any.</summary>
public sealed class CustomGameStart
{
    private IWorldDataManager _worldData = null!;
    private ICustomDataService _customData = null!;
    private CustomDataHandlersInitializer _rules = null!;

    public void Construct(IWorldDataManager worldData, ICustomDataService customData, CustomDataHandlersInitializer rules) =>
        (_worldData, _customData, _rules) = (worldData, customData, rules);

    public void Apply()
    {
        if (_worldData.GetCurrentWorldData() is not { } world)
            return;

        // The service outlives the world: it may still hold the rules of the game played before.
        var rules = world.GetCustomData() is { IsInitialized: true } own ? own : null;
        _customData.SetCustomMode(rules != null);
        if (rules == null)
            return;

        _customData.SetCustomData(rules);
        _rules.CustomInit(rules);
        LoggingSystem.Log("[GameManager] Custom data is loaded!", LogChannel.GameService);
    }
}
