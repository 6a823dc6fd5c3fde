using Engine.Input.Detectors;

namespace Engine.Input.Hits;

/// <summary>Calls whatever the composing code has tied to it.</summary>
public sealed class InvokeDesignerEventHitable : BaseHitable
{
    public event Action? OnHit;

    public override void Hit(DetectedData? data = null) => OnHit?.Invoke();
}
