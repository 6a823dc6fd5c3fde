using Engine.Widgets.Views;
using Game.Events.Countries;

namespace Client.Views.Events;

/// <summary>Fills all views of a request.</summary>
public sealed class WorldCountryEventInfoViewsAdapter : ViewsAdapter<IWorldCountryEventInfo>;
