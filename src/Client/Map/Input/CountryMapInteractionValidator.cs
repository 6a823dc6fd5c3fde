namespace Client.Map.Input;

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
