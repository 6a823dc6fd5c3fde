using Engine.Objects;
using Foundation.Services;
using Foundation.Texts;

namespace Engine.Widgets;

/// <summary>Shows a text by its term, and follows when the player changes the language.</summary>
public interface ITranslated
{
    void Translate(ITermTables terms);
}

/// <summary>Turns everything on display, and everything hidden, into the new language as soon as the player chooses one.</summary>
public sealed partial class Translator : IInitializable, IDisposable
{
    [Service] private ITermTables? _terms;
    [Service] private Scenes _scenes;

    public void Initialize() => _terms?.OnLanguageChanged += Translate;

    public void Dispose() => _terms?.OnLanguageChanged -= Translate;

    private void Translate()
    {
        foreach (var scene in _scenes.Open)
            foreach (var text in scene.FindAll<ITranslated>())
                text.Translate(_terms!);
    }
}
