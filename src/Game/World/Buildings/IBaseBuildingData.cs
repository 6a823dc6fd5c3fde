using Foundation.Values;

namespace Game.World.Buildings;

/// <summary>What every view of a building shows.</summary>
public interface IBaseBuildingData
{
    string Key { get; }
    string Name { get; }
    string Description { get; }
    Picture? Image { get; }
    Picture? PreviewImage { get; }
    Picture? PictogramImage { get; }
    Colour Color { get; }
}
