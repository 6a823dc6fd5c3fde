using Engine.Widgets;
using Engine.Widgets.Views;
using Foundation.Values;
using Game.World.Buildings;

namespace Client.Views.World;

/// <summary>Fills all views of a building.</summary>
public sealed class BuildingViewsAdapter : ViewsAdapter<IGameBuildingData>;

/// <summary>The name of a building.</summary>
public sealed class BuildingNameTextView : DataTextView<IGameBuildingData>
{
    protected override string? TextOf(IGameBuildingData building) => building.Name;
}

/// <summary>What a building is good for.</summary>
public sealed class BuildingDescriptionTextView : DataTextView<IGameBuildingData>
{
    protected override string? TextOf(IGameBuildingData building) => building.Description;
}

/// <summary>The level of a building.</summary>
public sealed class BuildingLevelTextView : DataTextView<IGameBuildingData>
{
    public string PreviousText { get; set; } = "LVL ";

    protected override string? TextOf(IGameBuildingData building) => PreviousText + building.CurrentLevel;
}

/// <summary>The icon of a building.</summary>
public sealed class BuildingIconView : DataImageView<IGameBuildingData>
{
    protected override Picture? PictureOf(IGameBuildingData building) => building.PreviewImage;
}

/// <summary>The sign of a building.</summary>
public sealed class BuildingPictogramImageView : DataImageView<IGameBuildingData>
{
    protected override Picture? PictureOf(IGameBuildingData building) => building.PictogramImage;
}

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

/// <summary>Is seen only for buildings that have all its tags.</summary>
public sealed class BuildingTriggerTagsShowOrHideView : DataView<IGameBuildingData>
{
    private IBuildingsDataManager _buildings = null!;

    public IReadOnlyCollection<string> TargetShowStateTags { get; set; } = [];

    public void Construct(IBuildingsDataManager buildings) => _buildings = buildings;

    public override void UpdateView()
    {
        if (Data != null && _buildings.GetBuildingInfo(Data.Key, TargetShowStateTags) != null)
            Show();
        else
            Hide();
    }
}
