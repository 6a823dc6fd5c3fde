namespace Client.Map.Input;

/// <summary>Moves the camera of the map in one way.</summary>
public interface IWorldCameraHandler;
