using Engine.Widgets.Views;
using Foundation.Values;
using Game.Events.Policies;

namespace Client.Views.Events;

/// <summary>The picture of what a policy brings.</summary>
public sealed class PoliciesBonusIconImageView : DataImageView<IPoliciesCardInfo>
{
    protected override Picture? PictureOf(IPoliciesCardInfo card) => card.BonusIcon;
}
