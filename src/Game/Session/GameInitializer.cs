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
public sealed class GameInitializer : IGameInitializer
{
    private IGameDataManager _data = null!;
    private IGlobalSaveService _globalSave = null!;
    private ITicketsService _tickets = null!;

    public void Construct(IGameDataManager data, IGlobalSaveService globalSave, ITicketsService tickets)
    {
        _data = data;
        _globalSave = globalSave;
        _tickets = tickets;
    }

    public async Task Init()
    {
        // Both are read from the disk, and neither needs the other.
        var global = _globalSave.Init();
        await _data.InitAsync();
        await global;
        await _tickets.Init();
    }
}
