using System.Numerics;
using Engine.Display;
using Engine.Input;
using Foundation.Services;
using Foundation.Time;

namespace Client.Map.Input;

/// <summary>Scrolls the map while the mouse rests at an edge of the window.</summary>
public interface IWorldMapCameraDragHandler
{
    bool IsEnabled { get; }

    /// <param name="isBlockAll">Whether dragging and zooming are blocked, too.</param>
    void BlockUserInteractions(bool isBlockAll);

    /// <param name="isBlockAll">Whether dragging and zooming are allowed again, too.</param>
    void EnableUserInteractions(bool isBlockAll);
}

/// <inheritdoc cref="IWorldMapCameraDragHandler"/>
public sealed partial class WorldMapCameraDragHandler : BaseWorldCameraHandler, IWorldMapCameraDragHandler
{
    // In pixels of the window.
    private const float TopEdge = 15;
    private const float BottomEdge = 20;
    private const float LeftEdge = 25;
    private const float RightEdge = 30;

    /// <summary>Real seconds at an edge before the map scrolls: on the way to a button there it must not move.</summary>
    private const float Rest = 0.25f;

    [Service] private GameMap _worldMap;
    [Service] private IGameWorldCamera _camera;
    [Service] private Stage _stage;
    [Service] private Pointer _pointer;
    [Service] private Clock _clock;
    private float _rested;

    /// <summary>Heights of the screen in each second, so that the speed looks the same at every zoom.</summary>
    public float CameraDragSpeed { get; init; } = 0.8f;

    public bool IsEnabled { get; private set; }

    public void BlockUserInteractions(bool isBlockAll)
    {
        IsEnabled = false;
        if (isBlockAll)
            _worldMap.Hand.IsAllowed = false;
    }

    public void EnableUserInteractions(bool isBlockAll)
    {
        IsEnabled = true;
        if (isBlockAll)
            _worldMap.Hand.IsAllowed = true;
    }

    protected override void EachFrame()
    {
        var direction = FindDirection();
        _rested = direction == Vector2.Zero ? 0 : _rested + _clock.UnscaledDeltaTime;
        if (_rested > Rest)
            _camera.DragCamera(direction, CameraDragSpeed * _worldMap.Camera.Height);
    }

    private Vector2 FindDirection()
    {
        // Over a menu or a mark, and while it drags the map, the mouse doesn't scroll.
        if (!IsEnabled || _pointer.Under.Count > 0 || _pointer.IsDragging)
            return Vector2.Zero;

        var (place, size) = (_pointer.Pixels, _stage.Surface.Size);
        if (place.X < 0 || place.Y < 0 || place.X > size.Width || place.Y > size.Height)
            return Vector2.Zero;

        var direction = new Vector2(
            place.X >= size.Width - RightEdge ? 1 : place.X <= LeftEdge ? -1 : 0,
            place.Y >= size.Height - TopEdge ? 1 : place.Y <= BottomEdge ? -1 : 0);
        return direction != Vector2.Zero && _pointer.Touched is null && !IsMapBesideBar() ? Vector2.Zero : direction;
    }

    /// <summary>In a black bar beside the game nothing lies under the mouse. What is next to it there may be a card over the map.</summary>
    private bool IsMapBesideBar() =>
        _stage.CanTouch(_worldMap.Ground, Vector2.Clamp(_pointer.Position, Vector2.One, _stage.Size - Vector2.One));
}
