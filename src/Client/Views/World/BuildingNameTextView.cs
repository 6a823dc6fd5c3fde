using Engine.Widgets.Views;
using Game.World.Buildings;

namespace Client.Views.World;

/// <summary>The name of a building.</summary>
public sealed class BuildingNameTextView : DataTextView<IGameBuildingData>
{
    protected override string? TextOf(IGameBuildingData building) => building.Name;
}
