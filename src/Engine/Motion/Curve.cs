namespace Engine.Motion;

/// <summary>A curve through given keys, with their slopes. Before the first and after the last key it is level.</summary>
public sealed class Curve
{
    private readonly CurveKey[] _keys;

    /// <param name="keys">In the order of their times.</param>
    public Curve(params ReadOnlySpan<CurveKey> keys)
    {
        if (keys.IsEmpty)
            throw new ArgumentException("A curve needs at least one key", nameof(keys));

        for (var i = 1; i < keys.Length; i++)
        {
            if (keys[i].Time < keys[i - 1].Time)
                throw new ArgumentException(
                    $"The keys of a curve stand in the order of their times, but {keys[i].Time} follows {keys[i - 1].Time}", nameof(keys));
        }

        _keys = keys.ToArray();
    }

    public float At(float time)
    {
        if (time <= _keys[0].Time)
            return _keys[0].Value;

        for (var i = 1; i < _keys.Length; i++)
        {
            if (time < _keys[i].Time)
                return Between(_keys[i - 1], _keys[i], time);
        }

        return _keys[^1].Value;
    }

    private static float Between(CurveKey start, CurveKey end, float time)
    {
        var length = end.Time - start.Time;
        var share = (time - start.Time) / length;
        var rest = 1 - share;
        return rest * rest * ((1 + 2 * share) * start.Value + share * length * start.OutSlope)
            + share * share * ((3 - 2 * share) * end.Value - rest * length * end.InSlope);
    }
}

/// <summary>A point that a curve passes, with its slope on either side.</summary>
public readonly record struct CurveKey(float Time, float Value, float InSlope = 0, float OutSlope = 0);
