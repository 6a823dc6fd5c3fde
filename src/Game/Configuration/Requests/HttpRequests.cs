using System.Net.Http.Headers;
using Foundation.Logging;
using Foundation.Storage;
using Newtonsoft.Json;

namespace Game.Configuration.Requests;

/// <summary>Sends requests to a server in JSON. A failure is part of the result, never an exception.</summary>
/// <remarks>Requests go only to http and https addresses; access tokens and headers only to https, where they are encrypted.</remarks>
public sealed class HttpRequests(HttpClient client)
{
    private const string Json = "application/json";

    private readonly GameJson _json = new(GameRecordTypes.Create());

    public Task<RequestResult<T>> SendGet<T>(string url, string? accessToken = null, CancellationToken token = default) where T : class =>
        Send<T>(HttpMethod.Get, url, null, accessToken, token);

    /// <param name="data">A text in JSON.</param>
    public Task<RequestResult<T>> SendPost<T>(string url, string data, string? accessToken = null, CancellationToken token = default)
        where T : class => Send<T>(HttpMethod.Post, url, new StringContent(data, GameJson.Utf8, Json), accessToken, token);

    /// <summary>For servers that need further headers.</summary>
    /// <param name="data">A text in JSON.</param>
    /// <param name="timeLimit">Afterwards the request counts as failed.</param>
    public async Task<RequestResult<T>> SendPost<T>(
        string url, string data, IReadOnlyDictionary<string, string> headers, TimeSpan timeLimit, CancellationToken token = default)
        where T : class
    {
        using var limit = new CancellationTokenSource(timeLimit);
        return await Send<T>(HttpMethod.Post, url, new StringContent(data, GameJson.Utf8, Json), null, token, headers, limit.Token);
    }

    /// <summary>Posts the fields of a form.</summary>
    public Task<RequestResult<T>> SendPost<T>(
        string url, IEnumerable<RequestParameter> form, CancellationToken token = default) where T : class
    {
        var fields = form.Where(field => field.IsValid).Select(field => KeyValuePair.Create(field.Name!, field.Value!));
        return Send<T>(HttpMethod.Post, url, new FormUrlEncodedContent(fields), null, token);
    }

    /// <inheritdoc cref="SendPost{T}(string, string, string?, CancellationToken)"/>
    public Task<RequestResult<T>> SendPut<T>(string url, string data, string? accessToken = null, CancellationToken token = default)
        where T : class => Send<T>(HttpMethod.Put, url, new StringContent(data, GameJson.Utf8, Json), accessToken, token);

    /// <summary>An address with its parameters; those without a name or a value are left out.</summary>
    public static string GenerateUrlFromParameters(string url, params IEnumerable<RequestParameter> parameters)
    {
        var query = string.Join('&', parameters.Where(parameter => parameter.IsValid).Select(parameter => parameter.GetParameter()));
        return query.Length > 0 ? $"{url}?{query}" : url;
    }

    private async Task<RequestResult<T>> Send<T>(
        HttpMethod method, string url, HttpContent? content, string? accessToken, CancellationToken token,
        IReadOnlyDictionary<string, string>? headers = null, CancellationToken limit = default)
        where T : class
    {
        using var request = new HttpRequestMessage(method, (Uri?)null) { Content = content };
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
            return new RequestResult<T> { IsNetworkError = true, Response = $"'{url}' is no address of a server." };

        request.RequestUri = address;
        request.Headers.Accept.Add(new MediaTypeWithQualityHeaderValue(Json));
        if (address.Scheme == "https")
            Introduce(request, accessToken, headers);

        using var end = CancellationTokenSource.CreateLinkedTokenSource(token, limit);
        try
        {
            using var response = await client.SendAsync(request, end.Token);
            return Convert<T>((int)response.StatusCode, response.IsSuccessStatusCode, await response.Content.ReadAsStringAsync(end.Token));
        }
        catch (Exception failure) when (failure is HttpRequestException
            || failure is OperationCanceledException && !token.IsCancellationRequested)
        {
            return new RequestResult<T> { IsNetworkError = true, Response = "No internet connection!" };
        }
    }

    private static void Introduce(HttpRequestMessage request, string? accessToken, IReadOnlyDictionary<string, string>? headers)
    {
        if (!string.IsNullOrEmpty(accessToken))
            request.Headers.Authorization = new AuthenticationHeaderValue("Bearer", accessToken);

        foreach (var (name, value) in headers ?? new Dictionary<string, string>())
            request.Headers.Add(name, value);
    }

    private RequestResult<T> Convert<T>(int code, bool isSuccess, string text) where T : class
    {
        if (!isSuccess)
            return new RequestResult<T> { Code = code, IsHttpError = true, Response = $"Error: {code}", RequestErrorMessage = text };

        try
        {
            return new RequestResult<T> { Code = code, Response = text, ResponceData = _json.Read<T>(text) };
        }
        catch (JsonException failure)
        {
            LoggingSystem.LogError($"REQUEST_RESULT_CONVER_ERROR: {failure.Message}", LogChannel.Initialization);
            return new RequestResult<T>
            {
                Code = code, Response = text, IsHttpError = true, IsResponceConvertedError = true, RequestErrorMessage = text,
            };
        }
    }
}

/// <summary>What a server has answered.</summary>
public sealed record RequestResult<T>
{
    /// <summary>Null without an answer, or with one that can't be read.</summary>
    public T? ResponceData { get; init; }

    /// <summary>The server couldn't be reached, or there is none.</summary>
    public bool IsNetworkError { get; init; }

    public bool IsHttpError { get; init; }
    public bool IsResponceConvertedError { get; init; }
    public long Code { get; init; }
    public string Response { get; init; } = "";

    /// <summary>The message of a refusing server, or its unreadable answer.</summary>
    public string RequestErrorMessage { get; init; } = "";

    public bool IsValid => !IsNetworkError && !IsHttpError;
}

/// <summary>A named value: behind the question mark of an address, or in a form.</summary>
public sealed record RequestParameter(string? Name, string? Value)
{
    public bool IsValid => !string.IsNullOrEmpty(Name) && !string.IsNullOrEmpty(Value);

    public string GetParameter() => $"{Uri.EscapeDataString(Name!)}={Uri.EscapeDataString(Value!)}";
}
