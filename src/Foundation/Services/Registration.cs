namespace Foundation.Services;

/// <summary>One service in a <see cref="Container"/> and the types that it answers to.</summary>
public sealed class Registration
{
    private readonly Container _container;

    internal Registration(Container container, Func<object> find, bool isOwned)
    {
        _container = container;
        Find = find;
        IsOwned = isOwned;
    }

    internal Func<object> Find { get; }

    /// <summary>Whether the container injects, initialises, ticks and disposes it. A property of another service is not its own.</summary>
    internal bool IsOwned { get; }

    internal Type? Created { get; init; }

    public Registration As<T>()
        where T : class
    {
        _container.Answer(typeof(T), this);
        return this;
    }

    /// <summary>Answers to all its interfaces and to its own type.</summary>
    public Registration AsAll()
    {
        var type = Created ?? Find().GetType();
        _container.Answer(type, this);
        foreach (var role in type.GetInterfaces())
        {
            if (role.Namespace?.StartsWith(nameof(System), StringComparison.Ordinal) != true && !IsHook(role))
                _container.Answer(role, this);
        }

        return this;
    }

    private static bool IsHook(Type role) => role == typeof(IInitializable) || role == typeof(ITickable);
}
