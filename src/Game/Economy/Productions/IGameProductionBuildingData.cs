namespace Game.Economy.Productions;

/// <summary>A factory as everyone sees it.</summary>
public interface IGameProductionBuildingData
{
    string Key { get; }
    string ResourceKey { get; }
    bool IsBuilded { get; }
}
