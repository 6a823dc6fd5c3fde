using Engine.Widgets.Views;
using Game.World.Buildings;

namespace Client.Views.World;

/// <summary>How many people a level of a building reaches.</summary>
public sealed class BuildingUpgradeSpreadingPeopleCountTextView : DataTextView<IBuildingUpgradeLevelData>
{
    private const float PeopleForOnePower = 100_000;

    public string Before { get; set; } = "";
    public string After { get; set; } = "";

    protected override string? TextOf(IBuildingUpgradeLevelData level) => Before + (int)(level.InfluencePower * PeopleForOnePower) + After;
}
