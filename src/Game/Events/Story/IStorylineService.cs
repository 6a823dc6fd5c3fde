namespace Game.Events.Story;

/// <summary>The chapters of history, from year to year.</summary>
public interface IStorylineService : IDisposable
{
    Task Init();
}
