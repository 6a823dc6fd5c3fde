using Foundation.Services;

namespace Game.Analytics;

/// <summary>The record of what is done in the game, if the player wants one.</summary>
public static class AnalyticsServices
{
    public static Container AddAnalytics(this Container services)
    {
        services.Add<PlayerConsent>();
        services.Add<AnalyticsManager>();
        services.Add<PlaytimeDataSaver>();
        return services;
    }
}
