using Foundation.Services;
using Game.Configuration;
using Game.Rewards.Tickets;
using Game.Saving;

namespace Game.Session;

/// <summary>Brings the game into a state in which worlds can be made and loaded.</summary>
public interface IGameInitializer
{
    Task Init();
}

/// <inheritdoc cref="IGameInitializer"/>
public sealed partial class GameInitializer : IGameInitializer
{
    [Service] private IGameDataManager _data;
    [Service] private IGlobalSaveService _globalSave;
    [Service] private ITicketsService _tickets;

    public async Task Init()
    {
        // Both are read from the disk at the same time.
        var global = _globalSave.Init();
        await _data.InitAsync();
        await global;
        await _tickets.Init();
    }
}
