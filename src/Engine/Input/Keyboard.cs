using Engine.Objects;

namespace Engine.Input;

/// <summary>Which keys are down, and who hears what is typed.</summary>
public sealed class Keyboard
{
    private readonly HashSet<Key> _down = [];
    private readonly HashSet<Key> _wentDown = [];

    /// <summary>The object whose text is being edited, if any.</summary>
    public SceneObject? Focus
    {
        get => field is { ActiveInHierarchy: true } ? field : null;
        set
        {
            var before = field;
            if (before == value)
                return;

            field = value;
            PointerTargets.On<IKeyTarget>(before)?.FocusChanged(false);
            PointerTargets.On<IKeyTarget>(value)?.FocusChanged(true);
        }
    }

    /// <summary>What is copied and cut, shared with the other programs of the player.</summary>
    public Clipboard Clipboard { get; } = new();

    public bool IsShiftDown => IsDown(Key.LeftShift) || IsDown(Key.RightShift);

    /// <summary>Control, or Command where that is the custom.</summary>
    public bool IsControlDown => IsDown(Key.LeftControl) || IsDown(Key.RightControl) || IsDown(Key.LeftCommand) || IsDown(Key.RightCommand);

    public bool IsDown(Key key) => _down.Contains(key);

    /// <summary>Whether the key went down in this frame.</summary>
    public bool WentDown(Key key) => _wentDown.Contains(key);

    /// <returns>The digit that went down in this frame, on either block, or null.</returns>
    public int? TypedDigit()
    {
        foreach (var key in _wentDown)
        {
            if (key.Digit() is { } digit)
                return digit;
        }

        return null;
    }

    public void Press(Key key)
    {
        var isNew = _down.Add(key);
        if (PointerTargets.On<IKeyTarget>(Focus)?.KeyPressed(key, this) != true && isNew)
            _wentDown.Add(key);
    }

    public void Release(Key key) => _down.Remove(key);

    public void Type(string text) => PointerTargets.On<IKeyTarget>(Focus)?.TextTyped(text);

    /// <summary>Nobody tells the game of keys that are released while another window has the focus.</summary>
    internal void ReleaseAll() => _down.Clear();

    internal void BeginFrame() => _wentDown.Clear();
}
