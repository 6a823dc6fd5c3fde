using Engine.Objects;
using Foundation.Values;

namespace Engine.Widgets.Sorting;

/// <summary>Gives every other row another background, by its place when it is switched on.</summary>
public sealed class OddEvenRowBackgroundView : Component
{
    public required Image Image { get; set; }

    public Picture? OddSprite { get; set; }

    public Picture? EvenSprite { get; set; }

    protected override void WhenEnabled() => Image.Picture = Owner.ChildIndex % 2 == 1 ? OddSprite : EvenSprite;
}
