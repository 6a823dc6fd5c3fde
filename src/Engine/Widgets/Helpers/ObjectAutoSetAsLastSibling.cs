using Engine.Objects;

namespace Engine.Widgets.Helpers;

/// <summary>Keeps its object in front of its siblings, whoever joins them.</summary>
public sealed class ObjectAutoSetAsLastSibling : Component
{
    protected override void WhenEnabled() => GoLast();

    protected override void EachFrame() => GoLast();

    private void GoLast()
    {
        if (Owner.Parent is { } parent && parent.Children[^1] != Owner)
            Owner.ChildIndex = parent.Children.Count - 1;
    }
}
