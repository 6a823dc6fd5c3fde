namespace Game.Configuration.Requests;

/// <summary>Asks a configuration server for data sets. The game itself never does.</summary>
public interface IConfigsRequests
{
    /// <param name="fileName">The name of the data set's file, such as "Countries.json".</param>
    Task<RequestResult<T>> Send<T>(string fileName, CancellationToken token = default) where T : class, IRemoteConfigsData;
}
