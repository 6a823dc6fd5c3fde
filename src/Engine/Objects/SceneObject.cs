using Foundation.Logging;
using Foundation.Services;
using Foundation.Time;

namespace Engine.Objects;

/// <summary>
/// An object of a scene: it has a place, children that move with it, and components. Only things that are placed, drawn or clicked are
/// scene objects; rules are plain classes.
/// </summary>
public partial class SceneObject : IMortal
{
    private static readonly ChildList NoChildren = [];

    private ChildList _children = NoChildren;
    private List<Component>? _components;
    private List<Action>? _atEnd;
    private CancellationTokenSource? _whileEnabled;
    private CancellationTokenSource? _whileAlive;
    private string? _name;
    private InputLayer? _inputLayer;
    private bool _isConstructed;

    /// <summary>Names an object in the log and helps to find it among its siblings.</summary>
    public string Name
    {
        get => _name ?? GetType().Name;
        set => _name = value;
    }

    public string Tag { get; set; } = "";

    /// <summary>Its own, or that of the nearest parent that has one.</summary>
    public InputLayer InputLayer
    {
        get => _inputLayer ?? Parent?.InputLayer ?? InputLayer.UI;
        set => _inputLayer = value;
    }

    public SceneObject? Parent { get; private set; }

    /// <summary>The scene it stands in, or null before it was added to one.</summary>
    public Scene? Scene { get; private set; }

    public ChildList Children
    {
        get => _children;
        init
        {
            foreach (var child in value)
                Add(child);
        }
    }

    public IReadOnlyList<Component> Components
    {
        get => _components ?? (IReadOnlyList<Component>)[];
        init
        {
            foreach (var component in value)
                Add(component);
        }
    }

    public bool IsAlive { get; private set; } = true;

    /// <summary>The object's own flag. A screen, pop-up or tooltip is open exactly while it is on.</summary>
    public bool Active
    {
        get;
        set
        {
            if (field == value || !IsAlive)
                return;

            field = value;
            FlagChanged();

            // The parent may be in the middle of being switched off, after this object was told.
            var isOn = value && Parent?.ActiveInHierarchy != false;
            if (Scene is not null && isOn != ActiveInHierarchy)
                Switch(isOn);
        }
    } = true;

    /// <summary>Whether it is active: in a scene, and with no flag switched off from here up to the root.</summary>
    public bool ActiveInHierarchy { get; private set; }

    /// <summary>Ends when the object is switched off, by itself or with a parent. For routines of every frame.</summary>
    public CancellationToken WhileEnabled
    {
        get
        {
            if (!ActiveInHierarchy)
                return new CancellationToken(canceled: true);

            return (_whileEnabled ??= new CancellationTokenSource()).Token;
        }
    }

    /// <summary>Ends when the object is destroyed. For sequences that go on while it is hidden.</summary>
    public CancellationToken WhileAlive
    {
        get
        {
            if (!IsAlive)
                return new CancellationToken(canceled: true);

            return (_whileAlive ??= new CancellationTokenSource()).Token;
        }
    }

    /// <summary>Its place among its siblings: later ones cover earlier ones, and some tables show it as a number.</summary>
    public int ChildIndex
    {
        get => Siblings.IndexOf(this);
        set
        {
            var siblings = Siblings;
            var index = Math.Clamp(value, 0, siblings.Count - 1);
            if (index == siblings.IndexOf(this))
                return;

            siblings.Remove(this);
            siblings.Insert(index, this);
            Parent?.ChildrenChanged();
        }
    }

    internal string PathName => Parent is null ? Name : $"{Parent.PathName}/{Name}";

    private ChildList Siblings => Parent?._children ?? Scene?.Roots
        ?? throw new InvalidOperationException($"'{Name}' stands in no scene and has no siblings.");

    public void Add(SceneObject child) => child.SetParent(this, keepPlace: false);

    public void Add(Component component)
    {
        component.BelongTo(this);
        (_components ??= []).Add(component);
        if (Scene is null)
            return;

        GiveServices(component);
        if (ActiveInHierarchy)
        {
            Create(component);
            Settle(component);
        }
    }

    public void Remove(Component component)
    {
        if (_components?.Contains(component) != true)
            return;

        // A new list: the old one may be in an enumeration, which would skip a neighbour.
        _components = [.. _components.Where(other => other != component)];
        Stop(component);
        End(component);
    }

    /// <param name="parent">Null lets it stand at the root of its scene.</param>
    /// <param name="keepPlace">Whether it stays where it is in the world, or keeps its place relative to the parent.</param>
    public void SetParent(SceneObject? parent, bool keepPlace = true)
    {
        if (parent == Parent || !IsAlive)
            return;

        for (var above = parent; above is not null; above = above.Parent)
        {
            if (above == this)
                throw new InvalidOperationException($"'{Name}' can't become a child of its own child '{parent!.Name}'.");
        }

        var (position, rotation, scale) = keepPlace ? (Position, Rotation, Scale) : default;
        var scene = parent is null ? Scene : parent.Scene;
        Leave();
        Parent = parent;
        if (parent is not null)
        {
            if (parent._children == NoChildren)
                parent._children = [];

            parent._children.Insert(parent._children.Count, this);
        }
        else
        {
            scene?.Roots.Insert(scene.Roots.Count, this);
        }

        PlaceIsOld();
        if (keepPlace)
            (Position, Rotation, Scale) = (position, rotation, scale);

        parent?.ChildrenChanged();
        Join(scene);
    }

    /// <summary>Ends the object, its components and everything below it, at once.</summary>
    public void Destroy()
    {
        if (!IsAlive)
            return;

        if (ActiveInHierarchy)
            Switch(false);

        Leave();
        End();
    }

    /// <summary>
    /// Destroys the object after a while, also in a pause: a last animation may still play, and callers may still read from it.
    /// </summary>
    public void Destroy(double afterSeconds) => DestroyLater(afterSeconds).Forget();

    private async Task DestroyLater(double seconds)
    {
        await Delay.Real(seconds, WhileAlive);
        Destroy();
    }

    /// <summary>Ends what began in <c>Construct</c>, a subscription for instance, also on an object that was never shown.</summary>
    public void AtEnd(Action end)
    {
        if (IsAlive)
            (_atEnd ??= []).Add(end);
        else
            end();
    }

    /// <returns>The object itself or its first component of this type, or null.</returns>
    public T? Get<T>()
        where T : class
    {
        if (this is T self)
            return self;

        // Most objects have none, and each text asks whenever it is painted.
        if (_components is not { } components)
            return null;

        foreach (var component in components)
        {
            if (component is T found)
                return found;
        }

        return null;
    }

    /// <returns>The nearest match on the object and above it.</returns>
    public T? GetInParents<T>()
        where T : class => Get<T>() ?? Parent?.GetInParents<T>();

    /// <returns>The first match in tree order on the object and below it.</returns>
    public T? GetBelow<T>(bool hidden = false)
        where T : class
    {
        if (Get<T>() is { } own)
            return own;

        foreach (var child in _children)
        {
            if ((hidden || child.Active) && child.GetBelow<T>(hidden) is { } found)
                return found;
        }

        return null;
    }

    /// <returns>All matches in tree order on the object and below it.</returns>
    public IReadOnlyList<T> AllBelow<T>(bool hidden = false)
        where T : class
    {
        var found = new List<T>();
        Collect(found, hidden);
        return found;
    }

    public override string ToString() => PathName;

    protected virtual void AttachedToScene()
    {
    }

    protected virtual void DetachedFromScene()
    {
    }

    /// <summary>Its own flag is another one now, whether that can be seen or not.</summary>
    protected virtual void FlagChanged()
    {
    }

    /// <summary>Called before the hooks of its components, after it became active or inactive.</summary>
    protected virtual void ActivityChanged()
    {
    }

    /// <summary>Children came, went or changed their order.</summary>
    protected virtual void ChildrenChanged()
    {
    }

    internal void Collect<T>(List<T> found, bool hidden)
        where T : class
    {
        if (this is T self)
            found.Add(self);

        if (_components is { } components)
        {
            foreach (var component in components)
            {
                if (component is T match)
                    found.Add(match);
            }
        }

        foreach (var child in _children)
        {
            if (hidden || child.Active)
                child.Collect(found, hidden);
        }
    }

    internal void StandAtRootOf(Scene scene)
    {
        Leave();
        Parent = null;
        scene.Roots.Insert(scene.Roots.Count, this);
        PlaceIsOld();
        Join(scene);
    }

    /// <summary>Takes its place in a scene, with everything below it, or leaves the one it stood in.</summary>
    private void Join(Scene? scene)
    {
        if (Scene != scene)
        {
            if (ActiveInHierarchy)
                Switch(false);

            Move(scene);
            if (scene is not null)
                ConstructAll();
        }

        var isOn = scene is not null && Active && Parent?.ActiveInHierarchy != false;
        if (isOn != ActiveInHierarchy)
            Switch(isOn);
    }

    /// <summary>Calls the missing hooks of a component, after a change of its flag or that of its object.</summary>
    internal void Settle(Component component)
    {
        var shouldRun = ActiveInHierarchy && component.Enabled && component.IsAlive;
        if (shouldRun == component.IsRunning || !component.IsCreated)
            return;

        if (!shouldRun)
        {
            Stop(component);
            return;
        }

        component.IsRunning = true;
        Scene!.Enlist(component);
        component.Run(Hook.Enabled);
    }

    private void Leave()
    {
        if (Parent is not null)
        {
            Parent._children.Remove(this);
            Parent.ChildrenChanged();
            Parent = null;
        }
        else
        {
            Scene?.Roots.Remove(this);
        }
    }

    private void Move(Scene? scene)
    {
        if (Scene is not null)
            DetachedFromScene();

        Scene = scene;
        if (scene is not null)
            AttachedToScene();

        foreach (var child in _children)
            child.Move(scene);
    }

    private void ConstructAll()
    {
        if (!_isConstructed)
        {
            _isConstructed = true;
            if (GetType() != typeof(SceneObject))
                Scene!.Container.Inject(this);
        }

        var components = _components;
        for (var i = 0; i < components?.Count; i++)
            GiveServices(components[i]);

        foreach (var child in _children)
            child.ConstructAll();
    }

    private void GiveServices(Component component)
    {
        if (component.IsConstructed || !component.IsAlive)
            return;

        component.IsConstructed = true;
        Scene!.Container.Inject(component);
    }

    // All flags first, so that every hook finds the whole subtree as it will be. Then all are created, parents before children, and
    // only then enabled. A hook may switch anything off or on again: each step looks at the flags as they are by then.
    private void Switch(bool isOn)
    {
        Mark(isOn);
        if (isOn)
            CreateAll();

        SettleAll();
    }

    private void Mark(bool isOn)
    {
        if (ActiveInHierarchy == isOn)
            return;

        ActiveInHierarchy = isOn;
        if (!isOn)
            Cancel(ref _whileEnabled);

        ActivityChanged();
        foreach (var child in _children)
        {
            if (child.Active)
                child.Mark(isOn);
        }
    }

    private void CreateAll()
    {
        var components = _components;
        for (var i = 0; i < components?.Count && ActiveInHierarchy; i++)
            Create(components[i]);

        foreach (var child in _children)
        {
            if (child.ActiveInHierarchy)
                child.CreateAll();
        }
    }

    private static void Create(Component component)
    {
        if (component.IsCreated || !component.IsConstructed || !component.IsAlive)
            return;

        component.IsCreated = true;
        component.Run(Hook.Created);
    }

    private void SettleAll()
    {
        var components = _components;
        for (var i = 0; i < components?.Count; i++)
            Settle(components[i]);

        foreach (var child in _children)
        {
            if (child.Active)
                child.SettleAll();
        }
    }

    private void Stop(Component component)
    {
        if (!component.IsRunning)
            return;

        component.IsRunning = false;
        Scene!.Discharge(component);
        component.Run(Hook.Disabled);
    }

    private void End()
    {
        IsAlive = false;
        Cancel(ref _whileAlive);
        var components = _components;
        for (var i = 0; i < components?.Count; i++)
            End(components[i]);

        foreach (var child in _children)
            child.End();

        foreach (var end in _atEnd ?? [])
            Try(end);

        _atEnd = null;
        if (Scene is null)
            return;

        DetachedFromScene();
        Scene = null;
    }

    private static void Cancel(ref CancellationTokenSource? source)
    {
        var ended = source;
        source = null;
        if (ended is not null)
            Try(ended.Cancel);
    }

    /// <summary>A failing listener must not stop the end of an object half way through.</summary>
    private static void Try(Action step)
    {
        try
        {
            step();
        }
        catch (Exception error)
        {
            LoggingSystem.LogException(error);
        }
    }

    private static void End(Component component)
    {
        if (!component.IsAlive)
            return;

        if (component.IsCreated)
            component.Run(Hook.Destroyed);

        component.End();
    }
}
