namespace Engine.Input;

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
