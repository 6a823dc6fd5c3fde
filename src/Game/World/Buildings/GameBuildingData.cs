using Foundation.Values;

namespace Game.World.Buildings;

/// <inheritdoc cref="IGameBuildingData"/>
public sealed class GameBuildingData(IBaseBuildingData building, int currentLevel) : IGameBuildingData
{
    public GameBuildingData(IGameBuildingData source) : this(source, source.CurrentLevel) { }

    public string Key { get; } = building.Key;
    public string Name { get; } = building.Name;
    public string Description { get; } = building.Description;
    public Picture? Image { get; } = building.Image;
    public Picture? PreviewImage { get; } = building.PreviewImage;
    public Picture? PictogramImage { get; } = building.PictogramImage;
    public Colour Color { get; } = building.Color;
    public int CurrentLevel { get; set; } = currentLevel;
}
