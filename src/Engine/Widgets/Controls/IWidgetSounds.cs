namespace Engine.Widgets;

/// <summary>Hears what the controls do, so that the game can give each of them its sound.</summary>
public interface IWidgetSounds
{
    void Play(WidgetSound sound, Control control);
}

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
