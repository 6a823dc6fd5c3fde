namespace Client.Map.Input;

public delegate void OnCountryEvent(int countryIndex, int regionIndex);
