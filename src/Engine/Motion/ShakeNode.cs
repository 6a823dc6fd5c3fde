using System.Numerics;
using Engine.Objects;

namespace Engine.Motion;

/// <summary>Jolts to changing sides and ends where it began. The same shake looks the same again, so that a game can be replayed.</summary>
internal sealed class ShakeNode : TargetNode<SceneObject, Vector3>
{
    private Vector2 _strength;
    private int _jolts;
    private float _randomness;
    private bool _fadesOut;
    private uint _seed;

    internal void By(Vector2 strength, int jolts, float randomness, bool fadesOut, uint seed) =>
        (_strength, _jolts, _randomness, _fadesOut, _seed) = (strength, Math.Max(jolts, 2), randomness, fadesOut, seed);

    protected override Vector3 At(float share)
    {
        var jolts = Math.Clamp(share, 0, 1) * _jolts;
        var jolt = (int)jolts;
        var step = Ease.InOutSine.At(jolts - jolt);
        return From + new Vector3(Vector2.Lerp(Jolt(jolt), Jolt(jolt + 1), step), 0);
    }

    private Vector2 Jolt(int index)
    {
        if (index <= 0 || index >= _jolts)
            return Vector2.Zero;

        // Each jolt goes to the other side, off the straight line by as much as the randomness allows.
        var chance = ((_seed * 2654435761u + (uint)index * 2246822519u) >> 8) / (float)(1 << 24);
        var angle = float.DegreesToRadians(_seed * 47 % 360 + index * 180 + (chance * 2 - 1) * _randomness);
        var size = _fadesOut ? 1 - index / (float)_jolts : 1;
        return new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * _strength * size;
    }
}
