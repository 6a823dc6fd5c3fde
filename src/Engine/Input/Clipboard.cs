namespace Engine.Input;

/// <summary>The text that was copied last. A window connects it with the desktop's.</summary>
public sealed class Clipboard
{
    private string _own = "";

    internal Func<string>? ReadDesktop { get; set; }

    internal Action<string>? WriteDesktop { get; set; }

    public string Text
    {
        get => ReadDesktop?.Invoke() ?? _own;
        set
        {
            _own = value;
            WriteDesktop?.Invoke(value);
        }
    }
}
