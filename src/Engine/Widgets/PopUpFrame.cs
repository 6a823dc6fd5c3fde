using System.Numerics;

namespace Engine.Widgets;

/// <summary>
/// A window in the middle of the screen, with a title and a button to close it. What lies behind can't be touched.
/// </summary>
public sealed class PopUpFrame : Widget
{
    private static readonly ControlLook CloseLook = ButtonLook.Plain with { IconSize = 20, Height = 36 };

    private readonly Label _title = new() { Style = Text.Heading, Grow = 1 };
    private readonly Button _close = new() { Name = "Close", Icon = Icons.Close, Look = CloseLook };
    private readonly Column _body = new() { Gap = Theme.BigGap, Grow = 1 };
    private readonly Panel _panel;
    private readonly Box _veil = new() { Style = BoxStyles.Veil, CatchesPointer = true };

    public PopUpFrame()
    {
        _panel = new Panel
        {
            Anchors = Anchors.Centre,
            MinSize = new Vector2(420, 0),
            Children = [new Column { Gap = Theme.Gap, Children = [new Row { Gap = Theme.Gap, Children = [_title, _close] }, _body] }],
        };
        _close.OnClick += () => OnClose?.Invoke();
        Add(_veil);
        Add(_panel);
        Add(new Appearing { Moved = _panel });
    }

    /// <summary>The player wants to close the window. What that means is up to the code that opened it.</summary>
    public event Action? OnClose;

    public string Title
    {
        get => _title.Text;
        set => _title.Text = value;
    }

    public string? TitleTerm
    {
        get => _title.Term;
        set => _title.Term = value;
    }

    /// <summary>Whether all behind it is darker.</summary>
    public bool IsVeiling { init => _veil.Style = value ? BoxStyles.Veil : BoxStyles.None; }

    public bool CanBeClosed
    {
        get => _close.Active;
        set => _close.Active = value;
    }

    /// <summary>The window itself, for a size or a style of its own.</summary>
    public Panel Panel => _panel;

    /// <summary>What stands below the title.</summary>
    public IReadOnlyList<Widget> Content
    {
        init
        {
            foreach (var widget in value)
                _body.Add(widget);
        }
    }
}
