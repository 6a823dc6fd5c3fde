namespace Engine.Input;

/// <summary>Moves by the mouse wheel while the pointer is over it. For widgets and components.</summary>
public interface IWheelTarget
{
    /// <returns>False lets the next one above it have the turn.</returns>
    bool WheelTurned(Pointer pointer);
}
