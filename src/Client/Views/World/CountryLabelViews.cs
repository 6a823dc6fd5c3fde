using Engine.Widgets.Views;
using Foundation.Values;
using Game.World.Countries;

namespace Client.Views.World;

/// <summary>Fills all views of a country's trait.</summary>
public sealed class CountryLabelsViewsAdapter : ViewsAdapter<ICountryLabelData>;

/// <summary>The picture of a country's trait.</summary>
public sealed class CountryLabelIconView : DataImageView<ICountryLabelData>
{
    protected override Picture? PictureOf(ICountryLabelData label) => label.Icon;
}
