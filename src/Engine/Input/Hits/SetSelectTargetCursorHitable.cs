using Engine.Input.Cursors;
using Engine.Input.Detectors;

namespace Engine.Input.Hits;

/// <summary>Shows the cursor that aims, as long as its object is on.</summary>
public sealed class SetSelectTargetCursorHitable : BaseHitable
{
    private IMouseCursorManager _cursors = null!;

    public int Priority { get; set; } = 6;

    public void Construct(IMouseCursorManager cursors) => _cursors = cursors;

    public override void Hit(DetectedData? data = null) => _cursors.SetSelectTargetCursor(this, Priority);

    protected override void WhenDisabled() => _cursors.ResetMouseCursorTexture(this);
}
