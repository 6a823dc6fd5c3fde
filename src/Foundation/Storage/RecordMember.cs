using System.Reflection;
using Newtonsoft.Json.Serialization;

namespace Foundation.Storage;

/// <summary>Reads and sets one property of all records of a type.</summary>
/// <remarks>By delegates: for reflection, the runtime would write and compile two methods for each of a thousand properties.</remarks>
internal sealed class RecordMember(PropertyInfo property) : IValueProvider
{
    private Func<object, object?>? _get;
    private Action<object, object?>? _set;

    public object? GetValue(object target) => (_get ??= Make<Func<object, object?>>(nameof(Getter), property.GetMethod!))(target);

    public void SetValue(object target, object? value) => (_set ??= Make<Action<object, object?>>(nameof(Setter), property.SetMethod!))(target, value);

    private T Make<T>(string maker, MethodInfo method) =>
        (T)typeof(RecordMember).GetMethod(maker, BindingFlags.Static | BindingFlags.NonPublic)!
            .MakeGenericMethod(property.DeclaringType!, property.PropertyType)
            .Invoke(null, [method])!;

    private static Func<object, object?> Getter<TRecord, TValue>(MethodInfo method) where TRecord : class
    {
        var get = method.CreateDelegate<Func<TRecord, TValue>>();
        return record => get((TRecord)record);
    }

    private static Action<object, object?> Setter<TRecord, TValue>(MethodInfo method) where TRecord : class
    {
        var set = method.CreateDelegate<Action<TRecord, TValue>>();
        return (record, value) => set((TRecord)record, (TValue)value!);
    }
}
