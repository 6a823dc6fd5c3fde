using Engine.Display;
using Engine.Objects;
using Foundation.Services;

namespace Client.Shell;

/// <summary>Hides the map while screens cover it.</summary>
public interface IMapVisibilityController
{
    /// <summary>Whether the map is shown. Pop-ups may stand over it.</summary>
    bool IsVisible { get; }

    /// <param name="sender">What hides the map, or shows it again. It stays hidden until all that have hidden it show it again.</param>
    void ToggleMap(bool isVisible, object? sender);
}

/// <inheritdoc cref="IMapVisibilityController"/>
public sealed class MapVisibilityController : IMapVisibilityController, ITickable
{
    private readonly HashSet<object> _activeSenders = [];
    private Camera? _camera;
    private SceneObject? _frame;

    public bool IsVisible => _activeSenders.Count == 0;

    /// <summary>From now on the map is shown whenever nothing hides it.</summary>
    /// <param name="frame">The frame around the map, which is hidden with it.</param>
    public void Init(Camera camera, SceneObject? frame = null)
    {
        (_camera, _frame) = (camera, frame);
        Apply();
    }

    public void ToggleMap(bool isVisible, object? sender)
    {
        if (sender is null)
            return;

        if (isVisible)
            _activeSenders.Remove(sender);
        else
            _activeSenders.Add(sender);

        Apply();
    }

    public void Tick()
    {
        // A screen that was destroyed can't let go of the map any more.
        if (_activeSenders.Count > 0 && _activeSenders.RemoveWhere(static sender => !Alive.Is(sender)) > 0)
            Apply();
    }

    private void Apply()
    {
        if (Alive.Is(_camera))
            _camera.Active = IsVisible;

        if (Alive.Is(_frame))
            _frame.Active = IsVisible;
    }
}
