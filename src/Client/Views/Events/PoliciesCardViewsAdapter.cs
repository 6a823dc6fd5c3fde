using Engine.Widgets.Views;
using Game.Events.Policies;

namespace Client.Views.Events;

/// <summary>Fills all views of a policy.</summary>
public sealed class PoliciesCardViewsAdapter : ViewsAdapter<IPoliciesCardInfo>;
