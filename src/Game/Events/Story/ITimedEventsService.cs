namespace Game.Events.Story;

/// <summary>What happens on certain days of the calendar.</summary>
public interface ITimedEventsService
{
    void Init();
}
