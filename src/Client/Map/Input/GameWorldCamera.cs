using System.Numerics;
using Engine.Display;
using Engine.Objects;
using Foundation.Services;
using Foundation.Time;

namespace Client.Map.Input;

/// <summary>The camera over the map, as others push it.</summary>
public interface IGameWorldCamera
{
    Camera Camera { get; }

    /// <summary>Moves it for one frame of real time.</summary>
    /// <param name="speed">In units of the map in a second.</param>
    void DragCamera(Vector2 direction, float speed);
}

/// <inheritdoc cref="IGameWorldCamera"/>
public sealed partial class GameWorldCamera : Component, IGameWorldCamera
{
    /// <summary>A camera that comes nearer to the land than this is put back to <see cref="FixPosZ"/>.</summary>
    private const float MaxZ = 75.1f;
    private const float FixPosZ = 75;

    [Service] private Clock _clock;

    public Camera Camera => (Camera)Owner;

    public void DragCamera(Vector2 direction, float speed) => Camera.Move(direction * speed * _clock.UnscaledDeltaTime);

    // Never nearer to the land than this, whatever moves the camera.
    protected override void EachFrameLate()
    {
        if (Camera.Position.Z > MaxZ)
            Camera.Position = Camera.Position with { Z = FixPosZ };
    }
}
