namespace Game.Configuration.Requests;

/// <summary>Asks a configuration server for data sets. The game itself never does.</summary>
public interface IConfigsRequests
{
    /// <param name="fileName">The name of the data set's file, such as "Countries.json".</param>
    Task<RequestResult<T>> Send<T>(string fileName, CancellationToken token = default) where T : class, IRemoteConfigsData;
}

/// <inheritdoc cref="IConfigsRequests"/>
/// <param name="baseUrl">Without an address, nothing is ever sent.</param>
public sealed class ConfigsRequests(HttpRequests requests, string? baseUrl, string? accessToken = null) : IConfigsRequests
{
    /// <summary>The server that is asked from now on, such as the one for tests.</summary>
    public string? BaseUrl { get; set; } = baseUrl;

    public Task<RequestResult<T>> Send<T>(string fileName, CancellationToken token = default) where T : class, IRemoteConfigsData =>
        requests.SendGet<T>(BaseUrl + fileName, accessToken, token);
}
