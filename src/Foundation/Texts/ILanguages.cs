namespace Foundation.Texts;

/// <summary>The game's texts in the languages that ship, and the one the player reads.</summary>
public interface ILanguages
{
    /// <summary>Codes such as "en", in the order in which the player steps through them.</summary>
    IReadOnlyList<string> All { get; }

    /// <summary>The code of the language shown. An unknown one changes nothing.</summary>
    string Current { get; set; }

    /// <summary>After every text can be asked for in the new language.</summary>
    event Action? OnChanged;

    /// <summary>What a language calls itself.</summary>
    string NameOf(string language);

    /// <param name="term">The full name of a text, such as "COUNTRY/france_country_name".</param>
    /// <returns>The text in the current language, else in the first one, else null.</returns>
    string? Find(string term);
}
