using System.Numerics;
using Engine.Display;
using Engine.Input;

namespace Client.Map.Input;

/// <summary>Scrolls the map while the mouse rests at an edge of the window.</summary>
public interface IWorldMapCameraDragHandler
{
    bool IsEnabled { get; }

    /// <param name="isBlockAll">Whether the player can't drag and zoom either.</param>
    void BlockUserInteractions(bool isBlockAll);

    /// <param name="isBlockAll">Whether the player can drag and zoom again, too.</param>
    void EnableUserInteractions(bool isBlockAll);
}

/// <inheritdoc cref="IWorldMapCameraDragHandler"/>
public sealed class WorldMapCameraDragHandler : BaseWorldCameraHandler, IWorldMapCameraDragHandler
{
    // In pixels of the window.
    private const float TopEdge = 15;
    private const float BottomEdge = 20;
    private const float LeftEdge = 25;
    private const float RightEdge = 30;

    private GameMap _worldMap = null!;
    private IGameWorldCamera _camera = null!;
    private Stage _stage = null!;
    private Pointer _pointer = null!;
    private bool _isActive;

    /// <summary>In units of the map in a second.</summary>
    public float CameraDragSpeed { get; init; } = 5;

    /// <summary>Whether the player wants it at all.</summary>
    public bool IsWanted { get; set; } = true;

    public bool IsEnabled => IsWanted && _isActive;

    public void Construct(GameMap worldMap, IGameWorldCamera camera, Stage stage, Pointer pointer) =>
        (_worldMap, _camera, _stage, _pointer) = (worldMap, camera, stage, pointer);

    public void BlockUserInteractions(bool isBlockAll)
    {
        _isActive = false;
        if (isBlockAll)
            _worldMap.Camera.AllowsUser = false;
    }

    public void EnableUserInteractions(bool isBlockAll)
    {
        _isActive = true;
        if (isBlockAll)
            _worldMap.Camera.AllowsUser = true;
    }

    protected override void EachFrame()
    {
        // Over a menu or a mark the mouse has something else to do.
        if (!IsEnabled || _pointer.Under.Count > 0)
            return;

        var (place, size) = (_pointer.Pixels, _stage.Surface.Size);
        if (place.X < 0 || place.Y < 0 || place.X > size.Width || place.Y > size.Height)
            return;

        var direction = new Vector2(
            place.X >= size.Width - RightEdge ? 1 : place.X <= LeftEdge ? -1 : 0,
            place.Y >= size.Height - TopEdge ? 1 : place.Y <= BottomEdge ? -1 : 0);
        if (direction != Vector2.Zero)
            _camera.DragCamera(direction, CameraDragSpeed);
    }
}
