using Engine.Widgets.Views;
using Game.World.Buildings;

namespace Client.Views.World;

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
