using Engine.Widgets.Views;
using Game.World.Buildings;

namespace Client.Views.World;

/// <summary>The level of a building.</summary>
public sealed class BuildingLevelTextView : DataTextView<IGameBuildingData>
{
    public string PreviousText { get; set; } = "LVL ";

    protected override string? TextOf(IGameBuildingData building) => PreviousText + building.CurrentLevel;
}
