namespace Engine.Input;

/// <summary>Gets what is typed while it has the focus. A press on it gives it the focus. For widgets and components.</summary>
public interface IKeyTarget
{
    /// <returns>Whether the key was meant for it. If not, it goes on to what it lies in, and then to the game.</returns>
    bool KeyPressed(Key key, Keyboard keyboard);

    void TextTyped(string text);

    void FocusChanged(bool hasFocus);
}
