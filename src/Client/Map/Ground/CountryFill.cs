using System.Numerics;
using Foundation.Values;
using Geography;

namespace Client.Map.Ground;

/// <summary>A colour that moves over a country from one side: the progress of an attack or a faith.</summary>
public sealed class CountryFill(MapCountry country)
{
    private Vector2 _way = Vector2.UnitY;
    private float _far;
    private float _length = 1;

    internal event Action? OnChanged;

    public MapCountry Country => country;

    public Colour Colour
    {
        get;
        set => Set(ref field, value);
    } = Colour.White;

    /// <summary>How much of the country it covers, from 0 to 1.</summary>
    public float Fill
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>The side from which it comes, in degrees counter-clockwise: 0 is above.</summary>
    public float Angle
    {
        get;
        set => Set(ref field, value);
    }

    /// <summary>How visible it is: at 0 it has faded away.</summary>
    public float Fade
    {
        get;
        set => Set(ref field, value);
    } = 1;

    internal uint Pixel { get; private set; }

    /// <summary>Works out the position of the front. Call it before <see cref="At"/>.</summary>
    internal void Measure()
    {
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Angle));
        _way = new Vector2(-sin, cos);
        Pixel = Pixels.Of(Colour);

        // Far islands are covered at once or last; the front crosses the main land in the whole time.
        var (near, far) = (float.MaxValue, float.MinValue);
        foreach (var point in country.MainRegion.Ring.Span)
        {
            var along = Vector2.Dot(point, _way);
            (near, far) = (Math.Min(near, along), Math.Max(far, along));
        }

        (_far, _length) = (far, Math.Max(far - near, 0.001f));
    }

    /// <summary>How strongly it covers a place, from 0 to 255. The front itself is soft.</summary>
    internal uint At(Vector2 place)
    {
        const float softness = 0.06f;
        var passed = (_far - Vector2.Dot(place, _way)) / _length;
        var front = Fill * (1 + softness) - softness;
        return (uint)(Math.Clamp(1 - (passed - front) / softness, 0, 1) * Fade * Colour.Alpha);
    }

    private void Set<T>(ref T field, T value)
        where T : struct, IEquatable<T>
    {
        if (field.Equals(value))
            return;

        field = value;
        OnChanged?.Invoke();
    }
}
