using Foundation.Services;

namespace Game.Analytics;

/// <summary>The record of what is done in the game, if the player wants one.</summary>
/// <remarks>
/// PlayerDeeds counts the player's actions for it and for achievements. <see cref="AnalyticsManager"/> writes them into
/// Analytics/events.jsonl in the player's folder; screens add further events.
/// </remarks>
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
