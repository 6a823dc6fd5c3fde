using Foundation.Values;
using Game.World.Buildings;

namespace Client.Views.Facts;

/// <summary>What can be known about a building.</summary>
public static class BuildingFacts
{
    public static readonly Fact<IGameBuildingData, string?> Name = new((_, building) => building.Name);
    public static readonly Figure<IGameBuildingData> Level = new((_, building) => building.CurrentLevel, Figures.Level);
    public static readonly Fact<IGameBuildingData, Picture?> Icon = new((_, building) => building.PreviewImage);

    public static readonly Figure<IGameBuildingData> MostLevels = new(
        (world, building) => world.Buildings.GetBuildingInfo(building.Key)?.UpgradeLevels.Max(level => level.Level), Figures.Whole);

    /// <summary>The way to <see cref="BuildingLevelFacts"/> of what can be bought next.</summary>
    public static readonly Fact<IGameBuildingData, IBuildingUpgradeLevelData?> NextLevel = new(
        (world, building) => world.Buildings.GetBuildingUpgradeLevelInfo(building.Key, building.CurrentLevel + 1));
}

/// <summary>What can be known about a level of a building.</summary>
public static class BuildingLevelFacts
{
    /// <summary>What it looks like, and what it brings.</summary>
    public static readonly Fact<IBuildingUpgradeLevelData, string?> Description = new((_, level) => level.Description);
}
