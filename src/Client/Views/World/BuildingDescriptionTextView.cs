using Engine.Widgets.Views;
using Game.World.Buildings;

namespace Client.Views.World;

/// <summary>What a building is good for.</summary>
public sealed class BuildingDescriptionTextView : DataTextView<IGameBuildingData>
{
    protected override string? TextOf(IGameBuildingData building) => building.Description;
}
