namespace Engine.Widgets.Texts;

/// <summary>Where a text stands in a wider box. Start is the left side, and the right side for scripts that begin there.</summary>
public enum TextAlign
{
    Start,
    Middle,
    End,
}
