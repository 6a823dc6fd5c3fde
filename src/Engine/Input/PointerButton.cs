namespace Engine.Input;

/// <summary>The buttons of a mouse, numbered as the game's events report them.</summary>
public enum PointerButton
{
    Left,
    Right,
    Middle,
}
