using Engine.Input.Detectors;

namespace Engine.Input.Hits;

/// <summary>Switches objects off.</summary>
public sealed class DeactivateSceneObjectsHitable : BaseSceneObjectsHitable
{
    public override void Hit(DetectedData? data = null)
    {
        foreach (var target in Objects ?? [])
            target.Active = false;
    }
}
