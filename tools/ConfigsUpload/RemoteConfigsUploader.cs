using System.Net.Http.Headers;
using System.Text;
using Newtonsoft.Json;

namespace ConfigsUpload;

/// <summary>Puts a setting on the server that players' games read their remote settings from.</summary>
internal sealed class RemoteConfigsUploader(
    HttpClient client, Uri server, string projectId, string configId, string keyId, string secretKey)
{
    /// <returns>What the server answers.</returns>
    /// <exception cref="HttpRequestException">The server refuses, or can't be reached.</exception>
    public async Task<string> SendConfig(string json, string configKey)
    {
        // Over plain http, others could read the server's key.
        if (server.Scheme != "https" && !server.IsLoopback)
            throw new HttpRequestException($"'{server}' is no https address.");

        var path = $"/remote-config/v1/projects/{Uri.EscapeDataString(projectId)}/configs/{Uri.EscapeDataString(configId)}";
        var body = JsonConvert.SerializeObject(new ConfigToSendWrap("settings", [new ConfigToSend(configKey, "json", null, json)]));
        using var request = new HttpRequestMessage(HttpMethod.Put, new Uri(server, path));
        request.Content = new StringContent(body, Encoding.UTF8, "application/json");
        request.Headers.Authorization =
            new AuthenticationHeaderValue("Basic", Convert.ToBase64String(Encoding.UTF8.GetBytes($"{keyId}:{secretKey}")));

        using var response = await client.SendAsync(request);
        return (await response.EnsureSuccessStatusCode().Content.ReadAsStringAsync()).Trim();
    }
}
