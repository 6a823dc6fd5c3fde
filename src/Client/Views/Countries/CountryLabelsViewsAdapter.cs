using Engine.Widgets.Views;
using Game.World.Countries;

namespace Client.Views.Countries;

/// <summary>Fills all views of a country's trait.</summary>
public sealed class CountryLabelsViewsAdapter : ViewsAdapter<ICountryLabelData>;
