namespace Engine.Widgets;

/// <summary>Hears what happens on the screen, so that the game can give each of it its sound.</summary>
public interface IWidgetSounds
{
    /// <param name="control">None where a whole screen is meant.</param>
    void Play(WidgetSound sound, Control? control = null);
}

/// <summary>The moments that may be heard.</summary>
public enum WidgetSound
{
    Hover,
    Click,

    /// <summary>The player wants what can't be done now.</summary>
    Denied,

    /// <summary>The value of a slider moves.</summary>
    Adjust,

    /// <summary>A screen or pop-up comes to the front.</summary>
    Open,
    Close,
}
