using Foundation.Services;
using Foundation.Time;

namespace Engine.Objects;

/// <summary>Opens and ends the scenes of a program. Several may stand side by side while one gives way to the next.</summary>
public sealed class Scenes(MainLoop loop, Container program)
{
    private readonly Dictionary<string, Func<Scene, Task>> _plans = [];
    private readonly List<Scene> _open = [];

    public event Action<Scene?>? OnActiveSceneChanged;

    /// <summary>Raised when a scene has ended, and its memory can be given back.</summary>
    public event Action? OnEnded;

    public IReadOnlyList<Scene> Open => _open;

    /// <summary>The scene that the player is in: the one opened last, until another is chosen.</summary>
    public Scene? Active { get; set { if (field != value) { field = value; OnActiveSceneChanged?.Invoke(value); } } }

    /// <summary>Says how a scene is composed: its services first, then <see cref="Container.Start"/>, then its objects.</summary>
    public void Plan(string name, Action<Scene> compose) => Plan(name, scene =>
    {
        compose(scene);
        return Task.CompletedTask;
    });

    /// <inheritdoc cref="Plan(string, Action{Scene})"/>
    public void Plan(string name, Func<Scene, Task> compose) => _plans[name] = compose;

    /// <param name="alone">Whether all other scenes end once this one stands.</param>
    public async Task<Scene> Load(string name, bool alone = true)
    {
        if (!_plans.TryGetValue(name, out var compose))
            throw new InvalidOperationException($"No scene is called '{name}'. There are: {string.Join(", ", _plans.Keys)}.");

        var scene = new Scene(name, loop, new Container(program));
        try
        {
            await compose(scene);
        }
        catch
        {
            scene.Unload();
            throw;
        }

        // Asked only now: another scene may have come up while this one was composed.
        var others = alone ? _open.ToArray() : [];
        _open.Add(scene);
        Active = scene;
        foreach (var other in others)
            await Unload(other);

        return scene;
    }

    public Task Unload(Scene scene)
    {
        if (!_open.Remove(scene))
            return Task.CompletedTask;

        scene.Unload();
        if (Active == scene)
            Active = _open.LastOrDefault();

        OnEnded?.Invoke();
        return Task.CompletedTask;
    }

    /// <summary>One frame of all open scenes: the services that tick, then the components.</summary>
    public void Update()
    {
        for (var i = 0; i < _open.Count; i++)
        {
            _open[i].Container.Tick();
            _open[i].Update();
        }
    }

    /// <summary>Ends everything, the youngest scene first.</summary>
    public void UnloadAll()
    {
        for (var i = _open.Count - 1; i >= 0; i--)
            _open[i].Unload();

        _open.Clear();
        Active = null;
    }
}
