using System.Reflection;
using System.Runtime.CompilerServices;
using Engine.Objects;

namespace Driver;

/// <summary>Finds what still holds an object in memory that should be gone: mostly an event that was never left.</summary>
public static class ObjectReferences
{
    private const BindingFlags OwnFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly MethodInfo MayHold = typeof(RuntimeHelpers).GetMethod(nameof(RuntimeHelpers.IsReferenceOrContainsReferences))!;

    /// <returns>The shortest way by fields from one object to another, or null.</returns>
    public static string? WayTo(object goal, object start) => AllFrom(start).FirstOrDefault(found => found.Held == goal).Way;

    /// <returns>The components that hear events of services, with the events.</returns>
    public static IEnumerable<(Component Listener, string Event)> ListenersToServices(Player player) =>
        from found in AllFrom(player.Program)
        where found.Held is not Component and not SceneObject
        from field in FieldsOf(found.Held)
        let type = field.DeclaringType!
        where type.GetEvent(field.Name) is not null
        from call in (field.GetValue(found.Held) as Delegate)?.GetInvocationList() ?? []
        let listener = ListenerOf(call)
        where listener is not null
        select (listener, $"{type.Name}.{field.Name}");

    /// <summary>A lambda that uses variables stands on an object of its own, which knows the component.</summary>
    private static Component? ListenerOf(Delegate call) =>
        call.Target as Component
            ?? (call.Target is { } closure && closure.GetType().IsDefined(typeof(CompilerGeneratedAttribute))
                ? FieldsOf(closure).Select(field => field.GetValue(closure)).OfType<Component>().FirstOrDefault()
                : null);

    private static IEnumerable<(object Held, string Way)> AllFrom(object start)
    {
        var known = new HashSet<object>(ReferenceEqualityComparer.Instance) { start };
        var waiting = new Queue<(object Held, string Way)>([(start, start.GetType().Name)]);
        while (waiting.TryDequeue(out var found))
        {
            yield return found;
            foreach (var (name, held) in HeldBy(found.Held))
            {
                if (known.Add(held))
                    waiting.Enqueue((held, $"{found.Way} > {name}"));
            }
        }
    }

    private static IEnumerable<(string Name, object Held)> HeldBy(object holder) => holder is Array array
        ? HoldsNothing(array.GetType().GetElementType()!) ? [] : array.Cast<object?>().SelectMany(item => Unpack("[]", item))
        : FieldsOf(holder)
            .Where(field => !HoldsNothing(field.FieldType))
            .SelectMany(field => Unpack($"{field.DeclaringType!.Name}.{field.Name}", field.GetValue(holder)));

    private static IEnumerable<FieldInfo> FieldsOf(object holder)
    {
        for (var type = holder.GetType(); type != null; type = type.BaseType)
        {
            foreach (var field in type.GetFields(OwnFields))
                yield return field;
        }
    }

    /// <summary>Also looks into structs, which may hold references.</summary>
    private static IEnumerable<(string Name, object Held)> Unpack(string name, object? held) => held switch
    {
        null or string or MemberInfo or WeakReference or Pointer => [],
        ValueType => HeldBy(held).Select(inner => ($"{name}.{inner.Name}", inner.Held)),
        _ => [(name, held)],
    };

    private static bool HoldsNothing(Type type) =>
        type == typeof(string)
            || type.IsPointer
            || type.IsByRefLike
            || (type.IsValueType && MayHold.MakeGenericMethod(type).Invoke(null, null) is false);
}
