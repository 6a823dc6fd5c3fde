using Engine.Widgets.Views;
using Game.Progress.Leaders;

namespace Client.Views.Progress;

/// <summary>Fills all views of a bonus.</summary>
public sealed class ModificatorsInfoViewsAdapter : ViewsAdapter<IModificatorsInfo>;
