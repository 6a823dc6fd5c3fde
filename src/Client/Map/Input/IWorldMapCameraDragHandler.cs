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
