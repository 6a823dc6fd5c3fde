using Engine.Widgets.Views;
using Game.World.Buildings;

namespace Client.Views.World;

/// <summary>Fills all views of a level of a building.</summary>
public sealed class BuildingUpgradeViewsAdapter : ViewsAdapter<IBuildingUpgradeLevelData>;
