namespace Client.Map.Input;

/// <summary>Makes sense of what the mouse does on the map.</summary>
public interface IWorldMouseHandler;
