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
}
