using Engine.Widgets.Views;
using Game.World.Players;

namespace Client.Views.World;

/// <summary>Fills all views of a colour.</summary>
public sealed class ColorViewsAdapter : ViewsAdapter<IColorData>;
