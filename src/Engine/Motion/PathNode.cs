using System.Numerics;
using Engine.Objects;

namespace Engine.Motion;

/// <summary>A smooth curve through points, with the same speed everywhere.</summary>
internal sealed class PathNode : TargetNode<SceneObject, Vector3>
{
    private const int SamplesPerLeg = 10;

    private readonly List<Vector3> _points = [];

    /// <summary>How long the curve is up to each sample.</summary>
    private readonly List<float> _lengths = [];
    private Action<int>? _reached;
    private int _passed = -1;

    internal void Along(ReadOnlySpan<Vector3> points, Action<int>? reached)
    {
        if (points.IsEmpty)
            throw new ArgumentException("A path needs at least one point", nameof(points));

        _reached = reached;
        _points.AddRange(points);
        _lengths.Add(0);
        var last = points[0];
        for (var i = 1; i <= (points.Length - 1) * SamplesPerLeg; i++)
        {
            var point = OnCurve(i / (float)SamplesPerLeg);
            _lengths.Add(_lengths[^1] + Vector3.Distance(last, point));
            last = point;
        }
    }

    internal override void Release()
    {
        _points.Clear();
        _lengths.Clear();
        _reached = null;
        _passed = -1;
        base.Release();
    }

    protected override void Apply(float share)
    {
        var legs = LegsAt(share);
        base.Apply(legs);

        // At high speed a frame may pass several points. On the way back only the last one counts.
        var point = (int)legs;
        if (point < _passed)
            _passed = point - 1;

        while (_passed < point)
        {
            _passed++;
            _reached?.Invoke(_passed);
        }
    }

    protected override Vector3 At(float legs) => OnCurve(legs);

    /// <returns>2.5 in the middle of the third leg.</returns>
    private float LegsAt(float share)
    {
        if (share >= 1 || _lengths[^1] == 0)
            return _points.Count - 1;

        var length = Math.Max(share, 0) * _lengths[^1];
        var next = _lengths.BinarySearch(length);
        if (next < 0)
            next = ~next;

        if (next == 0)
            return 0;

        var before = _lengths[next - 1];
        return (next - 1 + (length - before) / Math.Max(_lengths[next] - before, float.Epsilon)) / SamplesPerLeg;
    }

    private Vector3 OnCurve(float legs)
    {
        var leg = Math.Min((int)legs, _points.Count - 2);
        if (leg < 0)
            return _points[0];

        var t = legs - leg;
        if (t == 0)
            return _points[leg];
        if (t == 1)
            return _points[leg + 1];

        var start = _points[leg];
        var end = _points[leg + 1];
        var before = leg > 0 ? _points[leg - 1] : 2 * start - end;
        var after = leg + 2 < _points.Count ? _points[leg + 2] : 2 * end - start;
        return 0.5f * (2 * start + (end - before) * t + (2 * before - 5 * start + 4 * end - after) * (t * t)
            + (3 * start - before - 3 * end + after) * (t * t * t));
    }
}
