namespace Game.Configuration;

/// <summary>Keeps one data set and answers what it says.</summary>
public interface IRemoteDataManager
{
    /// <summary>Reads the data set. May run beside other data sets, on any thread.</summary>
    Task InitLocalConfigsAsync();

    Task DeleteSaveFile();

    string GetSaveFileName();

    /// <returns>0 while nothing is loaded.</returns>
    int GetConfigVersion();

    /// <summary>Mends and completes the data set and gets ready for questions, once all data sets are loaded.</summary>
    void CheckAndUpdatedSettingsData();

    /// <summary>Logs the data set as the game plays with it, which may be more than its file says.</summary>
    void PrintJson();

    /// <summary>Logs where the player's copy lies.</summary>
    void PrintFilePath();

    /// <summary>Writes the data set as the game plays with it into the folder JSONS beside the player's copies.</summary>
    Task CreateJsonFile();
}
