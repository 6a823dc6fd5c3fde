namespace Game.Economy.Productions;

/// <summary>The factories of a country as everyone sees them.</summary>
public interface IGameProductionsData
{
    IReadOnlyList<IGameProductionBuildingData> Buildings { get; }
}
