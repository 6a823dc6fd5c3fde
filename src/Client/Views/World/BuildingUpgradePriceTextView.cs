using Engine.Widgets.Views;
using Foundation.Numbers;
using Game.World.Buildings;

namespace Client.Views.World;

/// <summary>What a level of a building costs.</summary>
public sealed class BuildingUpgradePriceTextView : DataTextView<IBuildingUpgradeLevelData>
{
    public string AfterText { get; set; } = "$";

    protected override string? TextOf(IBuildingUpgradeLevelData level) => level.UpgradePrice.ConvertToPriceString() + AfterText;
}
