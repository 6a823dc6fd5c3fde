using System.Numerics;
using Foundation.Values;

namespace Engine.Motion;

/// <summary>How to mix two values of a type, for all types that can be animated.</summary>
internal static class Blend<TValue>
{
    internal static readonly Func<TValue, TValue, float, TValue> Between =
        (Func<TValue, TValue, float, TValue>)Blends.Between(typeof(TValue));
    internal static readonly Func<TValue, TValue, TValue>? Add = Blends.Add(typeof(TValue)) as Func<TValue, TValue, TValue>;
}

/// <summary>The functions for <see cref="Blend{TValue}"/>.</summary>
internal static class Blends
{
    /// <summary>The short way round.</summary>
    internal static float Angles(float from, float to, float share) => from + MathF.IEEERemainder(to - from, 360) * share;

    internal static Delegate Between(Type type)
    {
        if (type == typeof(float))
            return static (float from, float to, float share) => from + (to - from) * share;
        if (type == typeof(double))
            return static (double from, double to, float share) => from + (to - from) * share;
        if (type == typeof(int))
            return static (int from, int to, float share) => (int)Math.Round(from + ((double)to - from) * share);
        if (type == typeof(Vector2))
            return static (Vector2 from, Vector2 to, float share) => from + (to - from) * share;
        if (type == typeof(Vector3))
            return static (Vector3 from, Vector3 to, float share) => from + (to - from) * share;
        if (type == typeof(Colour))
            return static (Colour from, Colour to, float share) => from.Towards(to, share);

        throw new NotSupportedException($"Nothing lies between two values of type {type.Name}. Tween a number, a vector or a colour.");
    }

    internal static Delegate? Add(Type type)
    {
        if (type == typeof(float))
            return static (float from, float step) => from + step;
        if (type == typeof(double))
            return static (double from, double step) => from + step;
        if (type == typeof(int))
            return static (int from, int step) => from + step;
        if (type == typeof(Vector2))
            return static (Vector2 from, Vector2 step) => from + step;
        if (type == typeof(Vector3))
            return static (Vector3 from, Vector3 step) => from + step;

        return null;
    }
}
