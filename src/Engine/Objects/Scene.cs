using Engine.Display;
using Foundation.Services;
using Foundation.Time;

namespace Engine.Objects;

/// <summary>Objects that come and go together, and the services that live as long as they do.</summary>
public sealed class Scene(string name, MainLoop loop, Container container)
{
    private readonly FrameList _frames = new(Hook.Frame);
    private readonly FrameList _lateFrames = new(Hook.FrameLate);
    private List<Component> _starting = [];
    private List<Component> _startingNow = [];

    public string Name => name;

    public MainLoop Loop => loop;

    public Container Container => container;

    public ChildList Roots { get; } = [];

    internal SceneView View { get; } = new();

    public bool IsLoaded { get; private set; } = true;

    /// <summary>Puts an object into the scene. Every component below it gets its services before any of them gets its first hook.</summary>
    public T Add<T>(T root)
        where T : SceneObject
    {
        if (!IsLoaded)
            throw new InvalidOperationException($"The scene '{name}' is unloaded: '{root.Name}' can't enter it.");

        if (root.Scene != this || root.Parent is not null)
            root.StandAtRootOf(this);

        return root;
    }

    /// <summary>One frame of all components: new ones start, then all get their frame, then their late one.</summary>
    public void Update()
    {
        (_starting, _startingNow) = (_startingNow, _starting);
        foreach (var component in _startingNow)
        {
            if (!component.IsRunning || component.Owner.Scene != this)
                continue;

            if (!component.IsStarted)
            {
                component.IsStarted = true;
                component.Run(Hook.Started);
            }

            if (component.IsRunning)
                ListFrames(component);
        }

        _startingNow.Clear();
        _frames.Run();
        _lateFrames.Run();
    }

    /// <returns>The first match in tree order, hidden objects included, or null.</returns>
    public T? Find<T>()
        where T : class
    {
        foreach (var root in Roots)
        {
            if (root.GetBelow<T>(hidden: true) is { } found)
                return found;
        }

        return null;
    }

    public IReadOnlyList<T> FindAll<T>()
        where T : class
    {
        var found = new List<T>();
        foreach (var root in Roots)
            root.Collect(found, hidden: true);

        return found;
    }

    /// <summary>Ends the scene: first its objects, then its services.</summary>
    public void Unload()
    {
        if (!IsLoaded)
            return;

        foreach (var root in Roots)
            root.Destroy();

        IsLoaded = false;
        container.Dispose();
    }

    internal void Enlist(Component component)
    {
        if (component.IsStarted)
            ListFrames(component);
        else
            _starting.Add(component);
    }

    internal void Discharge(Component component)
    {
        _frames.Remove(component);
        _lateFrames.Remove(component);
    }

    private void ListFrames(Component component)
    {
        var hooks = FrameHooks.Of(component.GetType());
        if (hooks.Frame)
            _frames.Add(component);

        if (hooks.FrameLate)
            _lateFrames.Add(component);
    }
}
