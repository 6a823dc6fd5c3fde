using System.Numerics;
using Client.Map.Ground;
using Client.Map.Input;
using Engine.Objects;
using Foundation.Services;
using Geography;

namespace Client.Map;

/// <summary>The map of the world with everything on it, for the mouse as well as for the eye.</summary>
public sealed class GameMap : SceneObject
{
    public GameMap(GroundPlan plan)
    {
        // Clicks on marks don't belong to the screens.
        InputLayer = InputLayer.MapUI;
        World = plan.World;

        // Higher than any window needs: the camera then comes down to the right height.
        var frame = MapProjection.Frame;
        var camera = new Engine.Display.Camera { VisibleHeight = frame.Width, LocalPosition = new Vector3(frame.Center, 0) };
        Camera = new MapCamera { Camera = camera };
        Ground = new MapGround(plan) { Camera = Camera };
        Hand = new MapNavigation { Camera = Camera };
        Room = new MapRoom { Camera = camera };
        Pointer = new MapPointer { Map = this };
        Add(camera);
        Add(Ground);
        Add(Hand);
        Add(Camera);
        Add(Room);
        Add(Pointer);
    }

    /// <summary>The facts and shapes.</summary>
    public WorldMap World { get; }

    public MapGround Ground { get; }

    public MapCamera Camera { get; }

    public MapNavigation Hand { get; }

    /// <summary>Shows each <see cref="MapMark"/> where it has room.</summary>
    public MapRoom Room { get; }

    public MapPointer Pointer { get; }
}

/// <summary>Prepares the map while the player is still in the menu. All later worlds share its ground.</summary>
public sealed partial class MapPreparation
{
    [Service] private Lazy<WorldMap> _world;
    private Task<GroundPlan>? _ground;

    public void Prepare() => _ground ??= Task.Run(() => new GroundPlan(_world.Value));

    /// <summary>Each map serves one scene.</summary>
    public async Task<GameMap> Take()
    {
        Prepare();
        return new GameMap(await _ground!);
    }
}
