namespace Game.Analytics;

/// <summary>Counts which games are begun.</summary>
public interface IGameSettingsAnalytics
{
    void SendSelectedCountryEvent(string countryKey);

    void SendSelectedDifficultyEvent(string difficultyKey);
}
