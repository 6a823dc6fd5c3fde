using System.Collections.Concurrent;
using System.Reflection;

namespace Foundation.Services;

/// <summary>One <c>Construct</c> method of a class and the services it asks for.</summary>
internal sealed class Injection
{
    private const BindingFlags OwnMethods =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    // Facts about classes, the same for every game in the process.
    private static readonly ConcurrentDictionary<Type, Injection[]> Known = new();

    private readonly MethodInvoker _method;
    private readonly string _name;
    private readonly Need[] _needs;

    private Injection(MethodInfo method)
    {
        _method = MethodInvoker.Create(method);
        _name = $"{method.DeclaringType!.Name}.{method.Name}";
        _needs = Array.ConvertAll(method.GetParameters(), Need.Of);
    }

    internal static Injection[] Of(Type type) => Known.GetOrAdd(type, Find);

    internal void Call(object target, Container container)
    {
        var services = new object?[_needs.Length];
        for (var i = 0; i < services.Length; i++)
        {
            var need = _needs[i];
            services[i] = need.IsList ? container.All(need.Role) : container.Find(need.Role);
            if (services[i] is null && !need.IsOptional)
                throw new InvalidOperationException(
                    $"{_name} needs {need.Role.Name}, which nothing registers. Register it, or let it be nullable.");
        }

        _method.Invoke(target, services.AsSpan());
    }

    private static Injection[] Find(Type type)
    {
        var found = new List<Injection>();
        for (var level = type; level is not null && level != typeof(object); level = level.BaseType)
        {
            // By its name: asking for all methods describes each of them, and a widget has hundreds. An override would otherwise run once
            // for each level that declares it.
            var methods = level.GetMember("Construct", MemberTypes.Method, OwnMethods).Cast<MethodInfo>()
                .Where(static method => method.GetBaseDefinition() == method && !method.IsGenericMethod);
            found.InsertRange(0, methods.Select(method => new Injection(method)));
        }

        return [.. found];
    }

    private sealed record Need(Type Role, bool IsList, ParameterInfo Parameter)
    {
        private NullabilityInfo? _nullability;

        /// <summary>Only asked when a service is missing, since reflection for this takes longer than everything else here.</summary>
        internal bool IsOptional =>
            (_nullability ??= new NullabilityInfoContext().Create(Parameter)).WriteState == NullabilityState.Nullable;

        internal static Need Of(ParameterInfo parameter)
        {
            var type = parameter.ParameterType;
            if (type.IsArray)
                return new Need(type.GetElementType()!, true, parameter);

            var isList = type.IsGenericType && type.GetGenericTypeDefinition() is var list
                && (list == typeof(IReadOnlyList<>) || list == typeof(IEnumerable<>) || list == typeof(IReadOnlyCollection<>));
            return isList ? new Need(type.GetGenericArguments()[0], true, parameter) : new Need(type, false, parameter);
        }
    }
}
