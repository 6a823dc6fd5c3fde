using Engine.Widgets;
using Engine.Widgets.Views;
using Game.World.Buildings;

namespace Client.Views.World;

/// <summary>Shows a picture in the colour of a building.</summary>
public sealed class BuildingColorImageView : DataView<IGameBuildingData>
{
    public required Image Image { get; set; }

    public override void UpdateView()
    {
        if (Data != null)
            Image.Tint = Data.Color;
    }
}
