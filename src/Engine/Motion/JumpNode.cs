using System.Numerics;
using Engine.Objects;

namespace Engine.Motion;

/// <summary>A straight line with one arc in y over it.</summary>
internal sealed class JumpNode : TargetNode<SceneObject, Vector3>
{
    private Vector3 _end;
    private float _height;

    internal void To(Vector3 end, float height) => (_end, _height) = (end, height);

    protected override Vector3 At(float share)
    {
        var point = share == 1 ? _end : Vector3.Lerp(From, _end, share);
        point.Y += _height * 4 * share * (1 - share);
        return point;
    }
}
