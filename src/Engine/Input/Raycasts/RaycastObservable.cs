using Engine.Widgets;
using Foundation.Services;

namespace Engine.Input.Raycasts;

/// <inheritdoc cref="IRaycastObservable"/>
public sealed class RaycastObservable : IRaycastObservable, IInitializable, IDisposable
{
    private readonly List<IRaycastListener> _listeners = [];
    private IRaycastService _raycastService = null!;

    public void Construct(IRaycastService raycastService) => _raycastService = raycastService;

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
