using Client.Views.Economy;
using Foundation.Values;
using Game.World.Buildings;

namespace Client.Views.Facts;

/// <summary>What can be known about a building.</summary>
public static class BuildingFacts
{
    public static readonly Fact<IGameBuildingData, string?> Name = new((_, building) => building.Name);
    public static readonly Fact<IGameBuildingData, string?> Description = new((_, building) => building.Description);
    public static readonly Figure<IGameBuildingData> Level = new((_, building) => building.CurrentLevel, Figures.Level);
    public static readonly Fact<IGameBuildingData, Picture?> Icon = new((_, building) => building.PreviewImage);
    public static readonly Fact<IGameBuildingData, Colour?> Colour = new((_, building) => building.Color);

    public static readonly Figure<IGameBuildingData> MostLevels = new(
        (world, building) => world.Buildings.GetBuildingInfo(building.Key)?.UpgradeLevels.Max(level => level.Level), Figures.Whole);

    /// <summary>The way to <see cref="BuildingLevelFacts"/> of what can be bought next.</summary>
    public static readonly Fact<IGameBuildingData, IBuildingUpgradeLevelData?> NextLevel = new(
        (world, building) => world.Buildings.GetBuildingUpgradeLevelInfo(building.Key, building.CurrentLevel + 1));

    /// <summary>For what is seen only on buildings that have all these tags.</summary>
    public static Fact<IGameBuildingData, bool> Has(params string[] tags) =>
        new((world, building) => world.Buildings.GetBuildingInfo(building.Key, tags) != null);
}

/// <summary>What can be known about a level of a building.</summary>
public static class BuildingLevelFacts
{
    private const double PeopleForOnePower = 100_000;

    /// <summary>What it looks like, and what it brings.</summary>
    public static readonly Fact<IBuildingUpgradeLevelData, string?> Description = new((_, level) => level.Description);

    public static readonly Figure<IBuildingUpgradeLevelData> Level = new((_, level) => level.Level, Figures.Level);
    public static readonly Figure<IBuildingUpgradeLevelData> Price = new((_, level) => level.UpgradePrice, Money.Write);
    public static readonly Figure<IBuildingUpgradeLevelData> Income = new((_, level) => level.MoneyIncome, Money.PerSecond);

    /// <summary>How many people it reaches.</summary>
    public static readonly Figure<IBuildingUpgradeLevelData> People = new(
        (_, level) => level.InfluencePower * PeopleForOnePower, Figures.Whole);
}
