namespace Client.Map.Input;

/// <summary>Finds those who make sense of the mouse on the map.</summary>
public interface IWorldMouseManager
{
    /// <returns>The first of this type that still exists, or null.</returns>
    T? GetMouseHandler<T>()
        where T : class;

    IWorldMapCountryMouseInputHandler? GetWorldMapCountryMouseInputHandler();
}
