using Engine.Objects;
using Engine.Widgets;

namespace Engine.Input;

/// <summary>Wants to know when the pointer is over its object or anything below it. For widgets and components.</summary>
public interface IHoverTarget
{
    void PointerEntered(Pointer pointer);

    void PointerLeft(Pointer pointer);
}

/// <summary>
/// Takes presses on its object and on what lies below it, unless something there takes them first. For widgets and components.
/// </summary>
public interface IPressTarget
{
    void Pressed(Pointer pointer)
    {
    }

    /// <summary>Follows every press, wherever the pointer is by then.</summary>
    void Released(Pointer pointer)
    {
    }

    /// <summary>Pressed and released on the same thing, and not dragged in between.</summary>
    void Clicked(Pointer pointer)
    {
    }
}

/// <summary>Can be dragged by its object or by what lies below it: a list, a slider, the map. For widgets and components.</summary>
public interface IDragTarget
{
    void DragStarted(Pointer pointer);

    /// <summary>The pointer has moved by <see cref="Pointer.Delta"/>.</summary>
    void Dragged(Pointer pointer);

    void DragEnded(Pointer pointer);
}

/// <summary>Moves by the mouse wheel while the pointer is over it. For widgets and components.</summary>
public interface IWheelTarget
{
    /// <returns>False passes the wheel on to the next target above it.</returns>
    bool WheelTurned(Pointer pointer);
}

/// <summary>Finds the object that reacts to the pointer: the nearest one from the touched object upwards.</summary>
internal static class PointerTargets
{
    /// <returns>The object itself or its first working component that can take it.</returns>
    public static T? On<T>(SceneObject? touched)
        where T : class
    {
        if (touched is T self)
            return self;

        for (var i = 0; i < touched?.Components.Count; i++)
        {
            if (touched.Components[i] is T { } component && touched.Components[i].IsActive)
                return component;
        }

        return null;
    }

    /// <returns>Also null when the nearest one can't be used right now: it still blocks those behind it.</returns>
    public static (T Target, SceneObject Owner)? Above<T>(SceneObject? touched)
        where T : class
    {
        for (var above = touched; above is not null; above = above.Parent)
        {
            if (On<T>(above) is { } target)
                return above.GetInParents<Widget>()?.IsInteractable == false ? null : (target, above);
        }

        return null;
    }

    public static bool IsAtOrBelow(SceneObject? below, SceneObject above)
    {
        while (below is not null && below != above)
            below = below.Parent;

        return below is not null;
    }

    /// <summary>Whether the pointer goes through it, or through something that it stands on.</summary>
    public static bool IsPassedThrough(SceneObject? part)
    {
        while (part is not null and not Widget { IsPassedThrough: true })
            part = part.Parent;

        return part is not null;
    }
}
