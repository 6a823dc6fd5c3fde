using Engine.Widgets.Views;
using Foundation.Numbers;
using Game.World.Buildings;

namespace Client.Views.World;

/// <summary>What a level of a building earns.</summary>
public sealed class BuildingUpgradeIncomeTextView : DataTextView<IBuildingUpgradeLevelData>
{
    public string AfterText { get; set; } = "$/Sec";

    protected override string? TextOf(IBuildingUpgradeLevelData level) => level.MoneyIncome.ConvertToPriceString() + AfterText;
}
