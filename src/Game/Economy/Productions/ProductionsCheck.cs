using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.World.Effects;

namespace Game.Economy.Productions;

/// <summary>Checks the industries.</summary>
public sealed class ProductionsCheck : ContentCheck
{
    /// <summary>A faster cycle would end more than once in a step of the game.</summary>
    private const float MostCyclesPerSecond = 20;

    protected override string FileName => "JSON/ProductionsBuildings.json";

    protected override void Check()
    {
        var data = Content.Read<ProductionsSettingsData>(FileName);
        Require(data.Buildings.Select(building => building.Key).SequenceEqual(BuildingKeys.Industries), FileName, "has to hold the six industries in their order");
        Require(data.DefaultDurationToGetIncomeCapacity > 0, nameof(data.DefaultDurationToGetIncomeCapacity), "has to be above 0");

        foreach (var building in data.Buildings)
        {
            Require(building.BuildPrice > 0, building.Key, "needs a price");
            RequireTrack(building.IncomePerSecondUpgrade, UpgradeKeys.ProductionIncome, firstLevel: 0);
            RequireTrack(building.CapacityIncomeUpgrade, UpgradeKeys.ProductionCapacity, firstLevel: 0);
            RequireTrack(building.SpeedIncomeUpgrade, UpgradeKeys.ProductionSpeed, firstLevel: 0);
            Require(
                building.SpeedIncomeUpgrade.UpgradesLevels.TrueForAll(level => level.Value > 0 && level.Value < MostCyclesPerSecond * data.DefaultDurationToGetIncomeCapacity),
                building.Key,
                "has a speed that the game can't keep up with");
            RequireText(building.Key, building.Key + "_description");
            RequirePicture(building.Key);

            foreach (var condition in building.ConditionsForUnlocking.Conditions)
                Require(condition is not TargetBuildingConditionInfo and not TargetUpgradeLevelScienceConditionInfo { TargetLevel: > 0 }, building.Key, "asks for something that nobody can reach");
        }
    }
}
