namespace Engine.Widgets;

/// <summary>The moments of a control that may be heard.</summary>
public enum WidgetSound
{
    Hover,
    Click,

    /// <summary>The player wants what can't be done now.</summary>
    Denied,

    /// <summary>The value of a slider moves.</summary>
    Adjust,
}
