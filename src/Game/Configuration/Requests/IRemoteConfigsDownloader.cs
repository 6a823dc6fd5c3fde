namespace Game.Configuration.Requests;

/// <summary>Settings that can change without a new version of the game.</summary>
public interface IRemoteConfigsDownloader
{
    /// <summary>The settings are there.</summary>
    event Action? OnInitialized;

    /// <returns>What is set under the key, as JSON, or "{}".</returns>
    string GetConfig(string key);
}
