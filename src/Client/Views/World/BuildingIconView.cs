using Engine.Widgets.Views;
using Foundation.Values;
using Game.World.Buildings;

namespace Client.Views.World;

/// <summary>The icon of a building.</summary>
public sealed class BuildingIconView : DataImageView<IGameBuildingData>
{
    protected override Picture? PictureOf(IGameBuildingData building) => building.PreviewImage;
}
