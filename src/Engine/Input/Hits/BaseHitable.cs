using Engine.Input.Detectors;
using Engine.Objects;

namespace Engine.Input.Hits;

/// <inheritdoc cref="IHitable"/>
public abstract class BaseHitable : Component, IHitable
{
    public abstract void Hit(DetectedData? data = null);
}
