namespace Client.Map.Input;

/// <summary>Says which countries react to clicks. Lessons and battles limit them.</summary>
public interface ICountryMapInteractionValidator
{
    bool CanInteractWithCountry(string countryKey);

    void AllowInteractOnlyWith(string countryKey);

    void AllowInteractWithAll();

    void DisallowInteractWithAll();
}

/// <inheritdoc cref="ICountryMapInteractionValidator"/>
public sealed class CountryMapInteractionValidator : ICountryMapInteractionValidator
{
    private readonly HashSet<string> _allowedCountries = [];
    private bool _constAllow = true;

    public bool CanInteractWithCountry(string countryKey) => _constAllow || _allowedCountries.Contains(countryKey);

    public void AllowInteractOnlyWith(string countryKey)
    {
        DisallowInteractWithAll();
        _allowedCountries.Add(countryKey);
    }

    public void AllowInteractWithAll()
    {
        _allowedCountries.Clear();
        _constAllow = true;
    }

    public void DisallowInteractWithAll()
    {
        _allowedCountries.Clear();
        _constAllow = false;
    }
}
