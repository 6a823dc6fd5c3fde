using Foundation.Services;
using Game.Economy.Productions;

namespace Game.World.Countries;

/// <summary>Raises events for changes in one part of all countries during a session.</summary>
public interface IGameCountryUpdateHandler : IDisposable
{
    void Init();
}

/// <summary>Begins and ends all news of what changes in countries.</summary>
public sealed partial class GameDataUpdateHandler : IGameCountryUpdateHandler
{
    [Service] private IGameArmyUpdateHandler _armies;
    [Service] private IGameProductionUpdateHandler _productions;

    public void Init()
    {
        _armies.Init();
        _productions.Init();
    }

    public void Dispose()
    {
        _armies.Dispose();
        _productions.Dispose();
    }
}
