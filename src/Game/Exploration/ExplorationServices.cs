using Foundation.Services;

namespace Game.Exploration;

/// <summary>Expeditions, and the countries that they explore.</summary>
public static class ExplorationServices
{
    public static Container AddExploration(this Container services)
    {
        services.Add<WorldExploringCountriesManager>().AsAll();
        services.Add<TimedMissionService>().AsAll();
        return services;
    }
}
