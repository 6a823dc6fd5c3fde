using Engine.Objects;

namespace Engine.Input.Detectors;

/// <inheritdoc cref="IDetector"/>
public abstract class BaseDetector : Component, IDetector
{
    public event Action<DetectedData?>? OnDetected;

    public virtual void Detect(DetectedData? data) => OnDetected?.Invoke(data);

    public abstract void Detect();
}
