using Engine.Input.Detectors;

namespace Engine.Input.Hits;

/// <summary>Closes a screen.</summary>
public sealed class CloseScreenHitable : BaseScreenHitable
{
    public override void Hit(DetectedData? data = null) => Screen?.Close();
}
