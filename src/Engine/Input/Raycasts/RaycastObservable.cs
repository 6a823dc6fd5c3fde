using Engine.Widgets;
using Foundation.Services;

namespace Engine.Input.Raycasts;

/// <summary>Gets the widgets under the pointer in every frame.</summary>
public interface IRaycastListener
{
    /// <param name="hits">Front first. The list is used again in the next frame: copy what you keep.</param>
    void OnRaycastSent(IReadOnlyList<Widget> hits);
}

/// <summary>Keeps the listeners to what lies under the pointer.</summary>
public interface IRaycastObservable
{
    void Register(IRaycastListener listener);

    void Unregister(IRaycastListener listener);
}

/// <inheritdoc cref="IRaycastObservable"/>
public sealed partial class RaycastObservable : IRaycastObservable, IInitializable, IDisposable
{
    private readonly List<IRaycastListener> _listeners = [];
    [Service] private IRaycastService _raycastService;

    public void Initialize() => _raycastService.OnSent += Tell;

    public void Dispose() => _raycastService.OnSent -= Tell;

    public void Register(IRaycastListener listener) => _listeners.Add(listener);

    public void Unregister(IRaycastListener listener) => _listeners.Remove(listener);

    private void Tell(IReadOnlyList<Widget> hits)
    {
        // A listener may leave while it is told.
        for (var i = 0; i < _listeners.Count; i++)
            _listeners[i].OnRaycastSent(hits);
    }
}
