using System.Diagnostics.CodeAnalysis;
using Foundation.Logging;

namespace Foundation.Services;

/// <summary>A service that has a first step of its own, once all services have been given to each other.</summary>
public interface IInitializable
{
    void Initialize();
}

/// <summary>A service that does something in every frame, in pauses too.</summary>
public interface ITickable
{
    void Tick();
}

/// <summary>
/// Holds one of each service and gives them to each other through their <c>Construct</c> methods. All of them exist before the first
/// <c>Construct</c> runs, so services may refer to each other in circles.
/// </summary>
/// <param name="parent">Asked for what is not found here: the program's services behind those of a scene.</param>
public sealed class Container(Container? parent = null) : IDisposable
{
    private readonly List<Registration> _registrations = [];
    private readonly Dictionary<Type, List<Registration>> _answers = [];
    private readonly List<ITickable> _ticked = [];
    private readonly List<object> _started = [];
    private bool _isDisposed;

    /// <summary>Registers a service that the container makes, under its own type.</summary>
    public Registration Add<T>()
        where T : class, new() => Add(new T());

    /// <summary>Registers a service that exists already, under its own type.</summary>
    public Registration Add<T>(T service)
        where T : class
    {
        var registration = new Registration(this, () => service) { Created = service.GetType() };
        _registrations.Add(registration);
        Answer(service.GetType(), registration);
        return registration;
    }

    /// <summary>Registers a property of another service under an interface.</summary>
    public Registration Answer<T>(Func<T> find)
        where T : class
    {
        var registration = new Registration(this, find);
        Answer(typeof(T), registration);
        return registration;
    }

    /// <summary>Takes over what was registered elsewhere, in the same order, before either container has started.</summary>
    public Container Take(Container prepared)
    {
        _registrations.AddRange(prepared._registrations);
        foreach (var (role, registrations) in prepared._answers)
            foreach (var registration in registrations)
                Answer(role, registration);

        return this;
    }

    /// <summary>Gives all services to each other, then lets them initialise, both in the order in which they were registered.</summary>
    public void Start()
    {
        var fresh =
            _registrations.Select(registration => registration.Find()).Except(_started, ReferenceEqualityComparer.Instance).ToList();
        _started.AddRange(fresh);
        foreach (var service in fresh)
            Inject(service);

        foreach (var service in fresh)
        {
            if (service is ITickable ticked)
                _ticked.Add(ticked);

            (service as IInitializable)?.Initialize();
        }
    }

    /// <summary>Gives an object its services: every <c>Construct</c> of its class and its bases, base first.</summary>
    public void Inject(object target)
    {
        foreach (var construct in Injection.Of(target.GetType()))
            construct.Call(target, this);
    }

    public T Get<T>()
        where T : class => Find<T>() ?? throw new InvalidOperationException($"No service answers to {typeof(T).Name}. Register one.");

    /// <returns>The service that was registered last for this type, here or in the parent, or null.</returns>
    public T? Find<T>()
        where T : class => (T?)Find(typeof(T));

    /// <returns>All services of a type in the order of their registration, those of the parent first.</returns>
    public IReadOnlyList<T> All<T>()
        where T : class => (T[])All(typeof(T));

    public void Tick()
    {
        // A tick may end the scene that these services belong to.
        for (var i = 0; i < _ticked.Count; i++)
        {
            try
            {
                _ticked[i].Tick();
            }
            catch (Exception error)
            {
                LoggingSystem.LogException(error);
            }
        }
    }

    /// <summary>Ends the services in the order of their registration. One that fails stops no other.</summary>
    public void Dispose()
    {
        if (_isDisposed)
            return;

        _isDisposed = true;
        _ticked.Clear();
        foreach (var service in _registrations.Select(registration => registration.Find()).Distinct(ReferenceEqualityComparer.Instance))
        {
            try
            {
                (service as IDisposable)?.Dispose();
            }
            catch (Exception error)
            {
                LoggingSystem.LogException(error);
            }
        }
    }

    internal void Answer(Type role, Registration registration)
    {
        if (!_answers.TryGetValue(role, out var registrations))
            _answers[role] = registrations = [];

        if (!registrations.Contains(registration))
            registrations.Add(registration);
    }

    /// <inheritdoc cref="Find{T}"/>
    public object? Find(Type role)
    {
        if (_answers.TryGetValue(role, out var registrations))
            return registrations[^1].Find();

        return role == typeof(Container) ? this : parent?.Find(role);
    }

    [SuppressMessage("Style", "IDE0305", Justification = "The array must have the type of the role.")]
    internal Array All(Type role)
    {
        var found = new List<object>();
        for (var container = this; container is not null; container = container.Parent)
            found.InsertRange(0, container._answers.GetValueOrDefault(role, []).Select(registration => registration.Find()));

        var services = found.Distinct(ReferenceEqualityComparer.Instance).ToArray();
        var typed = Array.CreateInstance(role, services.Length);
        services.CopyTo(typed, 0);
        return typed;
    }

    private Container? Parent => parent;
}

/// <summary>One service in a <see cref="Container"/> and the types under which it is found.</summary>
public sealed class Registration
{
    private readonly Container _container;

    internal Registration(Container container, Func<object> find)
    {
        _container = container;
        Find = find;
    }

    internal Func<object> Find { get; }

    internal Type? Created { get; init; }

    public Registration As<T>()
        where T : class
    {
        _container.Answer(typeof(T), this);
        return this;
    }

    /// <summary>Registers it under all its interfaces and its own type.</summary>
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
