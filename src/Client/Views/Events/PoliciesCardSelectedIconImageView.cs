using Engine.Widgets.Views;
using Foundation.Values;
using Game.Events.Policies;

namespace Client.Views.Events;

/// <summary>The picture of a policy that is chosen.</summary>
public sealed class PoliciesCardSelectedIconImageView : DataImageView<IPoliciesCardInfo>
{
    protected override Picture? PictureOf(IPoliciesCardInfo card) => card.SelectedIcon;
}
