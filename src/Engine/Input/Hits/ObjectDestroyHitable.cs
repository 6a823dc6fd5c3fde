using Engine.Input.Detectors;
using Engine.Objects.Creation;

namespace Engine.Input.Hits;

/// <summary>Gives an object back to its pool, or destroys it.</summary>
public sealed class ObjectDestroyHitable : BaseHitable
{
    public BaseObjectDestroyer? Destroyer { get; set; }

    public override void Hit(DetectedData? data = null) => Destroyer?.TryPush();
}
