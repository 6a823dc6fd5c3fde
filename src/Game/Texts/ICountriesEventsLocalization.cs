namespace Game.Texts;

/// <summary>The texts of requests that countries make.</summary>
public interface ICountriesEventsLocalization
{
    string? GetEventName(string eventKey);

    string? GetEventDescription(string eventKey);
}
