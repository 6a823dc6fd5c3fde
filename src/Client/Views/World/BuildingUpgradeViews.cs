using Engine.Widgets.Views;
using Foundation.Numbers;
using Game.World.Buildings;

namespace Client.Views.World;

/// <summary>Fills all views of a level of a building.</summary>
public sealed class BuildingUpgradeViewsAdapter : ViewsAdapter<IBuildingUpgradeLevelData>;

/// <summary>A level of a building.</summary>
public sealed class BuildingUpgradeLevelTextView : DataTextView<IBuildingUpgradeLevelData>
{
    public string PreviousText { get; set; } = "LVL ";

    protected override string? TextOf(IBuildingUpgradeLevelData level) => PreviousText + level.Level;
}

/// <summary>What a level of a building costs.</summary>
public sealed class BuildingUpgradePriceTextView : DataTextView<IBuildingUpgradeLevelData>
{
    public string AfterText { get; set; } = "$";

    protected override string? TextOf(IBuildingUpgradeLevelData level) => level.UpgradePrice.ConvertToPriceString() + AfterText;
}

/// <summary>What a level of a building earns.</summary>
public sealed class BuildingUpgradeIncomeTextView : DataTextView<IBuildingUpgradeLevelData>
{
    public string AfterText { get; set; } = "$/Sec";

    protected override string? TextOf(IBuildingUpgradeLevelData level) => level.MoneyIncome.ConvertToPriceString() + AfterText;
}

/// <summary>How many people a level of a building reaches.</summary>
public sealed class BuildingUpgradeSpreadingPeopleCountTextView : DataTextView<IBuildingUpgradeLevelData>
{
    private const float PeopleForOnePower = 100_000;

    public string Before { get; set; } = "";
    public string After { get; set; } = "";

    protected override string? TextOf(IBuildingUpgradeLevelData level) => Before + (int)(level.InfluencePower * PeopleForOnePower) + After;
}
