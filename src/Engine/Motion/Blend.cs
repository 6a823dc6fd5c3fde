namespace Engine.Motion;

/// <summary>How to stand between two values of a type, for all types that can move.</summary>
internal static class Blend<TValue>
{
    internal static readonly Func<TValue, TValue, float, TValue> Between = (Func<TValue, TValue, float, TValue>)Blends.Between(typeof(TValue));
    internal static readonly Func<TValue, TValue, TValue>? Add = Blends.Add(typeof(TValue)) as Func<TValue, TValue, TValue>;
}
