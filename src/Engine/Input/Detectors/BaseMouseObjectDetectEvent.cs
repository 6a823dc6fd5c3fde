using Engine.Objects;

namespace Engine.Input.Detectors;

/// <summary>Notices one thing that the mouse does to its object.</summary>
public abstract class BaseMouseObjectDetectEvent : Component
{
    public event MoueseObjectDetectEvent? OnDetected;

    public virtual void Detect() => OnDetected?.Invoke(GetMouseEventType());

    public abstract MouseObjectDetectEventType GetMouseEventType();
}
