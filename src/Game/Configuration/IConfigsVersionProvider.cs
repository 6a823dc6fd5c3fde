namespace Game.Configuration;

/// <summary>Says which version of a data set ships with the game.</summary>
public interface IConfigsVersionProvider : IRemoteDataManager
{
    /// <returns>0 when the manifest doesn't list it.</returns>
    int GetConfigVersion(string configName);
}
