/*
 * Describes a building for display, first as a kind and then as one that stands in a country at a
 * certain level. GameBuildingData copies the values of its source when it is constructed, so a
 * later change to the source's properties does not reach it.
 */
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

/// <summary>A building that stands in a country.</summary>
public interface IGameBuildingData : IBaseBuildingData
{
    int CurrentLevel { get; }
}

/// <inheritdoc cref="IGameBuildingData"/>
public sealed class GameBuildingData(IBaseBuildingData building, int currentLevel) : IGameBuildingData
{
    /// <summary>
    /// Copies another building together with its level, after which the two levels change
    /// independently.
    /// </summary>
    public GameBuildingData(IGameBuildingData source) : this(source, source.CurrentLevel) { }

    public string Key { get; } = building.Key;
    public string Name { get; } = building.Name;
    public string Description { get; } = building.Description;
    public Picture? Image { get; } = building.Image;
    public Picture? PreviewImage { get; } = building.PreviewImage;
    public Picture? PictogramImage { get; } = building.PictogramImage;
    public Colour Color { get; } = building.Color;
    /// <summary>
    /// Can be set on the class, but is read-only through IGameBuildingData.
    /// </summary>
    public int CurrentLevel { get; set; } = currentLevel;
}
