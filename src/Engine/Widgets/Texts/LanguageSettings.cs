using Engine.Objects;
using Foundation.Services;
using Foundation.Texts;

namespace Engine.Widgets.Texts;

/// <summary>Steps through the languages of the game with two arrows. Behind the last one comes the first.</summary>
public sealed partial class LanguageSettings : Component
{
    [Service] private ITermTables _terms;

    public required Button ChangeLanguageLeft { get; set; }

    public required Button ChangeLanguageRight { get; set; }

    public required Label LanguageText { get; set; }

    protected override void WhenStarted()
    {
        ShowLanguage();
        ChangeLanguageLeft.OnClick += StepLeft;
        ChangeLanguageRight.OnClick += StepRight;
    }

    protected override void WhenDestroyed()
    {
        ChangeLanguageLeft.OnClick -= StepLeft;
        ChangeLanguageRight.OnClick -= StepRight;
    }

    private void StepLeft() => Step(-1);

    private void StepRight() => Step(1);

    private void Step(int way)
    {
        var languages = _terms.Languages;
        var index = languages.ToList().IndexOf(_terms.CurrentLanguage);

        // Every text of the open scenes follows by itself.
        _terms.CurrentLanguage = languages[(index + way + languages.Count) % languages.Count];
        ShowLanguage();
    }

    private void ShowLanguage() => LanguageText.Text = _terms.CurrentLanguage.Name;
}
