using System.Collections.Concurrent;
using System.Reflection;

namespace Engine.Widgets;

/// <summary>Knows which kinds of widgets paint anything. Rows and columns don't, so their changes need no drawing.</summary>
internal static class PaintingTypes
{
    private static readonly ConcurrentDictionary<Type, bool> Known = [];

    public static bool Paints(Type type) => Known.GetOrAdd(type, static type =>
        type.GetMethod(
            nameof(Widget.Paint), BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)!.DeclaringType != typeof(Widget));
}
