using Foundation.Services;

namespace Game.Analytics;

/// <summary>The record of what is done in the game, if the player wants one. Where other games ask a server, it answers at once.</summary>
public static class AnalyticsServices
{
    public static Container AddAnalytics(this Container services)
    {
        services.Add<NoSettingsAnalytics>().AsAll();

        services.Add<PlayerConsent>();
        services.Add<AnalyticsManager>();
        return services;
    }

    private sealed class NoSettingsAnalytics : IGameSettingsAnalytics
    {
        public void SendSelectedCountryEvent(string countryKey) { }

        public void SendSelectedDifficultyEvent(string difficultyKey) { }
    }
}
