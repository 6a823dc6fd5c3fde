namespace Game.Texts;

/// <summary>The texts of dated events.</summary>
public interface ITimedEventsLocalization
{
    string? GetTimedEventName(string eventKey);

    string? GetTimedEventDescription(string eventKey);
}
