using Foundation.Logging;
using Game.Configuration.Requests;
using Newtonsoft.Json;

namespace Client.Screens.GameMenu;

/// <summary>Where reports are sent, from the environment of the game. Without it, none ever leaves the machine.</summary>
public sealed record ChorelaneConfig(
    string Address, string ApiKey, string ProjectSlug, string AssigneeEmail = "", string Priority = "LOWEST")
{
    public static ChorelaneConfig FromEnvironment() =>
        new(
            Read("MERIDIAN_REPORTS_ADDRESS"),
            Read("MERIDIAN_REPORTS_KEY"),
            Read("MERIDIAN_REPORTS_PROJECT"),
            Read("MERIDIAN_REPORTS_ASSIGNEE"));

    /// <returns>Null when a part is missing, or when the address isn't encrypted.</returns>
    public ChorelaneAPI? GenerateApi(HttpClient? client = null)
    {
        if (Uri.TryCreate(Address, UriKind.Absolute, out var address)
            && address.Scheme == "https"
            && ApiKey.Length > 0
            && ProjectSlug.Length > 0)
            return new ChorelaneAPI(this, client ?? new HttpClient());

        if (Address.Length > 0)
            LoggingSystem.LogError("Reports stay on this computer: they need an https address, a key and a project.");

        return null;
    }

    private static string Read(string name) => Environment.GetEnvironmentVariable(name)?.Trim() ?? "";
}

/// <summary>Adds reports to the developers' list of tasks.</summary>
public sealed class ChorelaneAPI(ChorelaneConfig config, HttpClient client)
{
    /// <summary>Letters of a refusal that go into the log.</summary>
    private const int LongestAnswer = 200;

    /// <summary>Longest time to wait for the server.</summary>
    private static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    private readonly HttpRequests _requests = new(client);

    /// <returns>None when it hasn't arrived.</returns>
    public async Task<ChorelaneResponse?> CreateTask(string title, string description, string typeName)
    {
        if (title.Length == 0)
            return null;

        var task = JsonConvert.SerializeObject(new
        {
            projectSlug = config.ProjectSlug,
            title,
            description,
            typeName,
            priority = config.Priority,
            assigneeEmail = config.AssigneeEmail,
        });
        var headers = new Dictionary<string, string> { ["X-API-Key"] = config.ApiKey };
        var answer =
            await _requests.SendPost<ChorelaneResponse>(config.Address.TrimEnd('/') + "/api/external/tasks", task, headers, Patience);
        if (!answer.IsValid)
        {
            // Some servers repeat what they were sent.
            var said = answer.RequestErrorMessage.Replace(config.ApiKey, "…", StringComparison.Ordinal);
            LoggingSystem.LogError($"A report hasn't arrived ({answer.Code}). {said[..Math.Min(said.Length, LongestAnswer)]}".TrimEnd());
        }

        return answer.ResponceData;
    }
}

/// <summary>The task that was made of a report.</summary>
public sealed record ChorelaneResponse(string? Id, string? Key);
