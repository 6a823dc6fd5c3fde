namespace Engine.Input.Detectors;

/// <summary>Notices that something happened.</summary>
public interface IDetector
{
    /// <summary>Without data where there is nothing more to tell.</summary>
    event Action<DetectedData?>? OnDetected;

    void Detect(DetectedData? data);

    void Detect();
}
