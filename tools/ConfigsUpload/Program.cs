using ConfigsUpload;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

const string KeyId = "MERIDIAN_CONFIGS_KEY_ID";
const string SecretKey = "MERIDIAN_CONFIGS_SECRET_KEY";

if (args is not [var server, var project, var config, var key, var file] || !Uri.TryCreate(server, UriKind.Absolute, out var address))
{
    Console.Error.WriteLine("Usage: ConfigsUpload <https address> <project id> <configuration id> <setting's key> <JSON file>");
    return 2;
}

if (Environment.GetEnvironmentVariable(KeyId) is not { Length: > 0 } keyId
    || Environment.GetEnvironmentVariable(SecretKey) is not { Length: > 0 } secretKey)
{
    Console.Error.WriteLine($"Set {KeyId} and {SecretKey} to the key that the server has given you.");
    return 2;
}

try
{
    var json = await File.ReadAllTextAsync(file);
    JToken.Parse(json);
    using var client = new HttpClient();
    Console.WriteLine(await new RemoteConfigsUploader(client, address, project, config, keyId, secretKey).SendConfig(json, key));
    return 0;
}
catch (Exception failure) when (failure is HttpRequestException or IOException or JsonException)
{
    Console.Error.WriteLine($"'{key}' was not uploaded: {failure.Message}");
    return 1;
}
