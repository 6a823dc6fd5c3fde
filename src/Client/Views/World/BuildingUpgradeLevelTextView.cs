using Engine.Widgets.Views;
using Game.World.Buildings;

namespace Client.Views.World;

/// <summary>A level of a building.</summary>
public sealed class BuildingUpgradeLevelTextView : DataTextView<IBuildingUpgradeLevelData>
{
    public string PreviousText { get; set; } = "LVL ";

    protected override string? TextOf(IBuildingUpgradeLevelData level) => PreviousText + level.Level;
}
