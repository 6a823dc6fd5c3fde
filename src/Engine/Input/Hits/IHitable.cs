using Engine.Input.Detectors;

namespace Engine.Input.Hits;

/// <summary>Does one thing when it is hit.</summary>
public interface IHitable
{
    void Hit(DetectedData? data = null);
}
