using Engine.Input.Detectors;

namespace Engine.Input.Hits;

/// <summary>Opens a screen.</summary>
public sealed class OpenScreenHitable : BaseScreenHitable
{
    public override void Hit(DetectedData? data = null) => Screen?.Open();
}
