using Engine.Widgets;

namespace Engine.Input.Hits;

/// <summary>Does something to buttons.</summary>
public abstract class BaseButtonsHittable : BaseHitable
{
    public IReadOnlyList<Button>? Buttons { get; set; }
}
