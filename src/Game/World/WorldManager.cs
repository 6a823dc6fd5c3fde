using Game.World.Records;

namespace Game.World;

/// <inheritdoc cref="IWorldManager"/>
public sealed class WorldManager : IWorldManager
{
    private IWorldDataManager _worldData = null!;

    public void Construct(IWorldDataManager worldData) => _worldData = worldData;

    public WorldData? GetCurrentWorldData() => _worldData.GetCurrentWorldData();
}
