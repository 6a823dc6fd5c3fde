namespace Engine.Widgets;

/// <summary>Hears what the controls do, so that the game can give each of them its sound.</summary>
public interface IWidgetSounds
{
    void Play(WidgetSound sound, Control control);
}
