using Foundation.Services;
using Game.Events.Countries;
using Game.Events.News;
using Game.Events.Policies;
using Game.Events.Quests;
using Game.Events.Story;

namespace Game.Events;

/// <summary>What happens in the world without being asked for.</summary>
public static class EventServices
{
    public static Container AddEvents(this Container services)
    {
        services.Add<NoPolicies>().AsAll();
        services.Add<NoCountryEvents>().AsAll();
        services.Add<NoNewsAndQuests>().AsAll();
        services.Add<NoStory>().AsAll();
        return services;
    }

    private sealed class NoPolicies : IWorldPoliciesManager
    {
        public void Init() { }

        public void UpdatePoliciesTime(float seconds) { }
    }

    private sealed class NoCountryEvents : IWorldCountriesEventsManager
    {
        public void Init() { }

        public void UpdateTimerToStartEvent(float seconds) { }
    }

    private sealed class NoNewsAndQuests :
        IWorldNewsManager,
        IWorldQuestsManager,
        ITimedEventsService
    {
        public void Init() { }
    }

    private sealed class NoStory : IStorylineService
    {
        public Task Init() => Task.CompletedTask;

        public void Dispose() { }
    }
}
