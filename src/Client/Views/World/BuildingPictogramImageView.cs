using Engine.Widgets.Views;
using Foundation.Values;
using Game.World.Buildings;

namespace Client.Views.World;

/// <summary>The sign of a building.</summary>
public sealed class BuildingPictogramImageView : DataImageView<IGameBuildingData>
{
    protected override Picture? PictureOf(IGameBuildingData building) => building.PictogramImage;
}
