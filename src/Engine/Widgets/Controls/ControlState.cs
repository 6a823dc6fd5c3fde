namespace Engine.Widgets;

/// <summary>How a control shows what it is up to.</summary>
public enum ControlState
{
    Normal,
    Hovered,
    Pressed,

    /// <summary>Chosen or switched on.</summary>
    Selected,
    Disabled,
}
