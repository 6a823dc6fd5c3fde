using Game.World.Records;

namespace Game.World;

/// <summary>Knows the world that is played, and what follows when countries fall.</summary>
public interface IWorldManager
{
    WorldData? GetCurrentWorldData();
}
