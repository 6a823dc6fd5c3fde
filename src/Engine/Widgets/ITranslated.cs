using Foundation.Texts;

namespace Engine.Widgets;

/// <summary>Shows a text by its term, and follows when the player changes the language.</summary>
public interface ITranslated
{
    void Translate(ITermTables terms);
}
