namespace Game.World.Buildings;

/// <summary>A building that stands in a country.</summary>
public interface IGameBuildingData : IBaseBuildingData
{
    int CurrentLevel { get; }
}
