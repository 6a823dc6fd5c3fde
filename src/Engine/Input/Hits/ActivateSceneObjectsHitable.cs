using Engine.Input.Detectors;

namespace Engine.Input.Hits;

/// <summary>Switches objects on.</summary>
public sealed class ActivateSceneObjectsHitable : BaseSceneObjectsHitable
{
    public override void Hit(DetectedData? data = null)
    {
        foreach (var target in Objects ?? [])
            target.Active = true;
    }
}
