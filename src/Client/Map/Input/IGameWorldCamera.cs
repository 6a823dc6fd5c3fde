using System.Numerics;
using Engine.Display;

namespace Client.Map.Input;

/// <summary>The camera over the map, as others push it.</summary>
public interface IGameWorldCamera
{
    Camera Camera { get; }

    /// <summary>Moves it for one frame of real time.</summary>
    /// <param name="speed">In units of the map in a second.</param>
    void DragCamera(Vector2 direction, float speed);
}
