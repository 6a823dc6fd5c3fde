using Foundation.Logging;
using Game.World;

namespace Game.NewGame.CustomGames;

/// <summary>Lets a world be played by the rules that its player made up, if it has any.</summary>
public sealed class CustomGameStart
{
    private IWorldDataManager _worldData = null!;
    private ICustomDataService _customData = null!;
    private ICustomDebugProvider _debug = null!;
    private CustomDataHandlersInitializer _rules = null!;

    public void Construct(IWorldDataManager worldData, ICustomDataService customData, ICustomDebugProvider debug, CustomDataHandlersInitializer rules)
    {
        _worldData = worldData;
        _customData = customData;
        _debug = debug;
        _rules = rules;
    }

    public void Apply()
    {
        if (_worldData.GetCurrentWorldData() is not { } world)
            return;

        if (world.GetCustomData() is { IsInitialized: true } saved)
        {
            _customData.SetCustomMode(true);
            _customData.SetCustomData(saved);
        }
        else if (_customData.IsCustomMode() && _worldData.IsNewWorldData)
        {
            world.SetCustomData(_customData.GetCustomData());
        }
        else
        {
            // The game played before may have been a custom one.
            _customData.SetCustomMode(false);
            return;
        }

        LoggingSystem.LogError("[GameManager] Custom data is loaded!", LogChannel.GameService);
        _rules.CustomInit(world.GetCustomData()!);
        _debug.ForceInit();
    }
}

/// <summary>Calls everybody who changes a new world for a custom game.</summary>
public interface ICustomDebugProvider
{
    void RegisterInitializer(ICustomDebug receiver);

    void ForceInit();
}

/// <inheritdoc cref="ICustomDebugProvider"/>
public sealed class CustomDebugProvider : ICustomDebugProvider
{
    private readonly List<ICustomDebug> _receivers = [];

    private ICustomDataService _customDataService = null!;

    public void Construct(ICustomDataService customDataService) => _customDataService = customDataService;

    public void RegisterInitializer(ICustomDebug receiver) => _receivers.Add(receiver);

    public void ForceInit()
    {
        foreach (var receiver in _receivers)
            receiver.InjectCustomData(_customDataService.GetCustomData());
    }
}

/// <summary>Changes a new world as a custom game asks: colonies, explored countries.</summary>
public interface ICustomDebug
{
    void InjectCustomData(CustomData customData);
}
