namespace Game.Texts;

/// <summary>Finds any text by its full term.</summary>
public interface ILocalizationService
{
    /// <returns>None when the language has no text for the term.</returns>
    string? GetLocalization(string key);
}
