using Foundation.Services;

namespace Game.Exploration;

/// <summary>Expeditions, and the countries that nobody knows before.</summary>
public static class ExplorationServices
{
    public static Container AddExploration(this Container services)
    {
        services.Add<WorldExploringCountriesManager>().AsAll();
        services.Add<TimedMissionService>().AsAll();
        return services;
    }
}
