namespace Client.Map.Input;

/// <summary>Says which countries answer when the player clicks them. Lessons and battles narrow it.</summary>
public interface ICountryMapInteractionValidator
{
    bool CanInteractWithCountry(string countryKey);

    void AllowInteractOnlyWith(string countryKey);

    void AllowInteractWithAll();

    void DisallowInteractWithAll();
}
