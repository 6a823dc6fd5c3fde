namespace Engine.Input;

/// <summary>Gets what is typed while it has the focus. A press on it gives it the focus. For widgets and components.</summary>
public interface IKeyTarget
{
    /// <returns>Whether the key was meant for it. Then it does nothing else in the game.</returns>
    bool KeyPressed(Key key, Keyboard keyboard);

    void TextTyped(string text);

    void FocusChanged(bool hasFocus);
}
