using System.Numerics;
using Client.Map.Ground;
using Client.Map.Input;
using Engine.Objects;
using Geography;

namespace Client.Map;

/// <summary>The world as the player sees and touches it. What the game shows on it stands on its parts.</summary>
public sealed class GameMap : SceneObject
{
    public GameMap(GroundPlan plan)
    {
        World = plan.World;
        Ground = new MapGround(plan);
        var frame = MapProjection.Frame;
        var camera = new Engine.Display.Camera { VisibleHeight = frame.Height, LocalPosition = new Vector3(frame.Center, 0) };
        Camera = new MapCamera { Camera = camera };
        Pointer = new MapPointer { Map = this };
        Add(camera);
        Add(Ground);
        Add(Camera);
        Add(Pointer);
    }

    /// <summary>The facts and shapes.</summary>
    public WorldMap World { get; }

    public MapGround Ground { get; }

    public MapCamera Camera { get; }

    public MapPointer Pointer { get; }
}
