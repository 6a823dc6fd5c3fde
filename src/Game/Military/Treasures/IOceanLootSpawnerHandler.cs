namespace Game.Military.Treasures;

/// <summary>Hides treasures in the ocean.</summary>
public interface IOceanLootSpawnerHandler
{
    void Init();
}
