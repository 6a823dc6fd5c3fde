using Foundation.Services;

namespace Game.Exploration;

/// <summary>Expeditions, and the countries that nobody knows before.</summary>
public static class ExplorationServices
{
    public static Container AddExploration(this Container services)
    {
        services.Add<NoExplorations>().AsAll();
        services.Add<NoTimedMissions>().AsAll();
        return services;
    }

    private sealed class NoExplorations : IWorldExploringCountriesManager, IStandIn
    {
        public Task ExploreAllCountries(float delay) => Task.CompletedTask;

        public Task HideAllCountries(float delay) => Task.CompletedTask;

        public void Init() { }

        public int GetAllPlayerCountResearchers() => 0;

        public bool IsPlayerExploringCountryInProcessing(string countryKey) => false;

        public bool IsPlayerCanExploringCountry(string countryKey) => false;

        public void StartPlayerExploringCountry(string countryKey) { }

        public ExploringCountryData? GenerateExploringCountry(string countryKey) => null;

        public bool IsExploredCountryVisited(string countryKey) => true;

        public void UpdateVisitExploredCountry(string countryKey) { }
    }

    private sealed class NoTimedMissions : ITimedMissionService, IStandIn
    {
        public event Action? OnExplorersUpdate { add { } remove { } }

        public int GetFreeExplorersCount() => 0;

        public void Init() { }

        public void UpdateMissions(float seconds) { }

        public void Dispose() { }
    }
}
