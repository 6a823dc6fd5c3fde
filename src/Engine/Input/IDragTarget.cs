namespace Engine.Input;

/// <summary>Can be dragged by its object or by what lies below it: a list, a slider, the map. For widgets and components.</summary>
public interface IDragTarget
{
    void DragStarted(Pointer pointer);

    /// <summary>The pointer has moved by <see cref="Pointer.Delta"/>.</summary>
    void Dragged(Pointer pointer);

    void DragEnded(Pointer pointer);
}
