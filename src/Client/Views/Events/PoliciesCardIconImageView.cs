using Engine.Widgets.Views;
using Foundation.Values;
using Game.Events.Policies;

namespace Client.Views.Events;

/// <summary>The picture of a policy.</summary>
public sealed class PoliciesCardIconImageView : DataImageView<IPoliciesCardInfo>
{
    protected override Picture? PictureOf(IPoliciesCardInfo card) => card.Icon;
}
