using System.Net.Http.Headers;
using Foundation.Logging;
using Foundation.Storage;
using Newtonsoft.Json;

namespace Game.Configuration.Requests;

/// <inheritdoc cref="IConfigsRequests"/>
/// <param name="client">Sends the requests.</param>
/// <param name="baseUrl">Without an address, nothing is ever sent.</param>
/// <param name="accessToken">Goes to the server only over a connection that nobody can read.</param>
public sealed class ConfigsRequests(HttpClient client, string? baseUrl, string? accessToken = null) : IConfigsRequests
{
    private readonly GameJson _json = new(GameRecordTypes.Create());

    public async Task<RequestResult<T>> Send<T>(string fileName, CancellationToken token = default) where T : class, IRemoteConfigsData
    {
        if (!Uri.TryCreate(baseUrl + fileName, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
            return new RequestResult<T> { IsNetworkError = true, Response = $"'{baseUrl}' is no address of a server." };

        using var request = new HttpRequestMessage(HttpMethod.Get, address);
        request.Headers.Accept.Add(new MediaTypeWithQualityHeaderValue("application/json"));
        if (!string.IsNullOrEmpty(accessToken) && address.Scheme == "https")
            request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", accessToken);

        try
        {
            using var response = await client.SendAsync(request, token);
            return Convert<T>((int)response.StatusCode, response.IsSuccessStatusCode, await response.Content.ReadAsStringAsync(token));
        }
        catch (HttpRequestException)
        {
            return new RequestResult<T> { IsNetworkError = true, Response = "No internet connection!" };
        }
    }

    /// <summary>An address with its parameters; those without a name or a value are left out.</summary>
    public static string GenerateUrlFromParameters(string url, params IEnumerable<RequestParameter> parameters)
    {
        var query = string.Join('&', parameters.Where(parameter => parameter.IsValid).Select(parameter => parameter.GetParameter()));
        return query.Length > 0 ? $"{url}?{query}" : url;
    }

    private RequestResult<T> Convert<T>(int code, bool isSuccess, string text) where T : class
    {
        if (!isSuccess)
            return new RequestResult<T> { Code = code, IsHttpError = true, Response = $"Error: {code}" };

        try
        {
            return new RequestResult<T> { Code = code, Response = text, ResponceData = _json.Read<T>(text) };
        }
        catch (JsonException failure)
        {
            LoggingSystem.LogError($"REQUEST_RESULT_CONVER_ERROR: {failure.Message}", LogChannel.Initialization);
            return new RequestResult<T> { Code = code, Response = text, IsHttpError = true, IsResponceConvertedError = true };
        }
    }
}
