using Engine.Input.Detectors;
using Engine.Objects.Creation;

namespace Engine.Input.Hits;

/// <summary>Lets an object play its ending.</summary>
public sealed class ObjectDieHitable : BaseHitable
{
    public required BaseDieable Dieable { get; set; }

    public override void Hit(DetectedData? data = null) => Dieable.Die();
}
