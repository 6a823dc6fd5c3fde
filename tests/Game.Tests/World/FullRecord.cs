using System.Collections;
using System.Reflection;
using Game.Configuration;
using Newtonsoft.Json;

namespace Game.Tests.World;

/// <summary>Makes records with a value in every member, so that a forgotten one is found.</summary>
internal sealed class FullRecord
{
    private static readonly IReadOnlyCollection<Type> NamedInFiles = GameRecordTypes.Create().Types;

    private int _last;

    internal static T Make<T>() => (T)new FullRecord().Make(typeof(T));

    /// <summary>The record, and all records and lists in it.</summary>
    internal static HashSet<object> PartsOf(object record)
    {
        var parts = new HashSet<object>(ReferenceEqualityComparer.Instance);
        Collect(record, parts);
        return parts;
    }

    private static void Collect(object? part, HashSet<object> parts)
    {
        if (part is null or string or ValueType || !parts.Add(part))
            return;

        var below = part as IEnumerable ?? MembersOf(part.GetType()).Select(member => member.GetValue(part));
        foreach (var next in below)
            Collect(next, parts);
    }

    private object Make(Type type)
    {
        type = Nullable.GetUnderlyingType(type) ?? type;
        _last++;
        if (type == typeof(string))
            return $"text {_last}";
        if (type == typeof(DateTime))
            return new DateTime(2001, 1, 1).AddDays(_last);
        if (type == typeof(TimeSpan))
            return TimeSpan.FromSeconds(_last);
        if (type.IsEnum)
            return Enum.GetValues(type).Cast<object>().Last();
        if (type.IsPrimitive)
            return Convert.ChangeType(_last, type);

        var made = Activator.CreateInstance(KindsOf(type)[0])!;
        if (made is IEnumerable)
            Fill(made, type.GetGenericArguments());
        else
            foreach (var member in MembersOf(made.GetType()))
                member.SetValue(made, Make(member.PropertyType));

        return made;
    }

    /// <summary>Gives a list one entry of every kind that it can hold.</summary>
    private void Fill(object list, Type[] content)
    {
        var add = list.GetType().GetMethod("Add", content)!;
        foreach (var kind in KindsOf(content[^1]))
            add.Invoke(list, [.. content[..^1].Select(Make), Make(kind)]);
    }

    private static List<Type> KindsOf(Type type) => type.IsAbstract ? [.. NamedInFiles.Where(kind => kind.IsAssignableTo(type))] : [type];

    internal static IEnumerable<PropertyInfo> MembersOf(Type type) =>
        type.GetProperties().Where(member => member.GetSetMethod() != null && !member.IsDefined(typeof(JsonIgnoreAttribute)));
}
