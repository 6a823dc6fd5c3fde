using System.Reflection;
using System.Runtime.CompilerServices;

namespace Driver;

/// <summary>Finds out who keeps something in memory that should be gone: mostly a listener that was never taken off its event.</summary>
public static class Holders
{
    private const BindingFlags OwnFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly MethodInfo MayHold = typeof(RuntimeHelpers).GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences))!;

    /// <returns>The shortest way by fields from one object to another, or null.</returns>
    public static string? WayTo(object goal, object start)
    {
        var ways = new Dictionary<object, string>(ReferenceEqualityComparer.Instance) { [start] = start.GetType().Name };
        var waiting = new Queue<object>([start]);
        while (waiting.TryDequeue(out var holder))
        {
            if (holder == goal)
                return ways[holder];

            foreach (var (name, held) in HeldBy(holder))
            {
                if (ways.TryAdd(held, $"{ways[holder]} > {name}"))
                    waiting.Enqueue(held);
            }
        }

        return null;
    }

    private static IEnumerable<(string Name, object Held)> HeldBy(object holder)
    {
        if (holder is Array array)
            return HoldsNothing(array.GetType().GetElementType()!) ? [] : array.Cast<object?>().SelectMany(item => Unpack("[]", item));

        var found = new List<(string, object)>();
        for (var type = holder.GetType(); type != null; type = type.BaseType)
        {
            foreach (var field in type.GetFields(OwnFields))
            {
                if (!HoldsNothing(field.FieldType))
                    found.AddRange(Unpack($"{type.Name}.{field.Name}", field.GetValue(holder)));
            }
        }

        return found;
    }

    /// <summary>Values stand inside of what holds them, and may hold something in turn.</summary>
    private static IEnumerable<(string Name, object Held)> Unpack(string name, object? held) => held switch
    {
        null or string or MemberInfo or WeakReference or Pointer => [],
        ValueType => HeldBy(held).Select(inner => ($"{name}.{inner.Name}", inner.Held)),
        _ => [(name, held)],
    };

    private static bool HoldsNothing(Type type) =>
        type == typeof(string) || type.IsPointer || type.IsByRefLike || (type.IsValueType && MayHold.MakeGenericMethod(type).Invoke(null, null) is false);
}
