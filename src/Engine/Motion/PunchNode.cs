using System.Numerics;
using Engine.Objects;

namespace Engine.Motion;

/// <summary>Hits a value out of its place and lets it swing back, ever less.</summary>
internal sealed class PunchNode : TargetNode<SceneObject, Vector3>
{
    private Vector2 _punch;
    private int _swings;
    private float _elasticity;

    internal void By(Vector2 punch, int swings, float elasticity) => (_punch, _swings, _elasticity) = (punch, Math.Max(swings, 1), elasticity);

    protected override Vector3 At(float share)
    {
        var swing = share is <= 0 or >= 1 ? 0 : MathF.Sin(share * _swings * MathF.PI) * (1 - share);
        if (swing < 0)
            swing *= _elasticity;

        return From + new Vector3(_punch * swing, 0);
    }
}
