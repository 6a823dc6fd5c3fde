namespace Client.Map.Outlines;

/// <summary>Draws a line around the country under the pointer, or around the one that a lesson is about.</summary>
public interface IWorldMapCountriesOutlineView
{
    /// <summary>Until the country is unmarked, no other gets a line.</summary>
    void MarkTutorialCountryOutlineView(string countryName);

    void UnmarkTutorialCountryOutlineView(string countryName);
}
