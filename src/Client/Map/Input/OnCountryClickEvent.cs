namespace Client.Map.Input;

/// <param name="buttonIndex">0 is the left mouse button.</param>
public delegate void OnCountryClickEvent(int countryIndex, int regionIndex, int buttonIndex);
