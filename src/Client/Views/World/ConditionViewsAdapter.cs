using Engine.Widgets.Views;
using Game.World.Effects;

namespace Client.Views.World;

/// <summary>Fills all views of a condition.</summary>
public sealed class ConditionViewsAdapter : ViewsAdapter<IGameConditionData>;
