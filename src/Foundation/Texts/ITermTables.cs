namespace Foundation.Texts;

/// <summary>All texts of the game, found by their terms, in the language that the player has chosen.</summary>
public interface ITermTables
{
    /// <summary>Every text on the screen has to be asked for again.</summary>
    event Action? OnLanguageChanged;

    IReadOnlyList<Language> Languages { get; }

    /// <summary>Remembered for the next start.</summary>
    Language CurrentLanguage { get; set; }

    /// <returns>None when the language has no text for the term.</returns>
    string? GetTranslation(string term);
}
