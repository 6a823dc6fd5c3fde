namespace Client.Shell;

/// <summary>Hides the map while screens cover it.</summary>
public interface IMapVisibilityController
{
    /// <param name="sender">Who hides the map, or lets go of it. It stays hidden as long as anybody hides it.</param>
    void ToggleMap(bool isVisible, object? sender);
}
