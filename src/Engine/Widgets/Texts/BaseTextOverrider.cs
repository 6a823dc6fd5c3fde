using Engine.Objects;

namespace Engine.Widgets.Texts;

/// <summary>Changes how a text is shown, never what it says.</summary>
public abstract class BaseTextOverrider : Component
{
    public abstract string OverrideText(string text);
}
