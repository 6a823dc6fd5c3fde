namespace Client.Map.Input;

/// <summary>Finds those who move the camera of the map.</summary>
public interface IWorldCameraManager
{
    /// <returns>The first of this type that still exists, or null.</returns>
    T? GetCameraHandler<T>()
        where T : class;
}
