using Game.Economy.Productions;

namespace Game.World.Countries;

/// <summary>Keeps everything that is seen of countries in step with what is saved.</summary>
public sealed class GameDataUpdateHandler : IGameCountryUpdateHandler
{
    private IGameArmyUpdateHandler _armies = null!;
    private IGameProductionUpdateHandler _productions = null!;
    private IGameStrategicResourcesUpdateHandler _resources = null!;

    public void Construct(IGameArmyUpdateHandler armies, IGameProductionUpdateHandler productions, IGameStrategicResourcesUpdateHandler resources)
    {
        _armies = armies;
        _productions = productions;
        _resources = resources;
    }

    public void Init()
    {
        _armies.Init();
        _productions.Init();
        _resources.Init();
    }

    public void Dispose()
    {
        _armies.Dispose();
        _productions.Dispose();
        _resources.Dispose();
    }
}
