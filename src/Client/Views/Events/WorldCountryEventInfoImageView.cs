using Engine.Widgets.Views;
using Foundation.Values;
using Game.Events.Countries;

namespace Client.Views.Events;

/// <summary>The picture of a request.</summary>
public sealed class WorldCountryEventInfoImageView : DataImageView<IWorldCountryEventInfo>
{
    protected override Picture? PictureOf(IWorldCountryEventInfo request) => request.Image;
}
