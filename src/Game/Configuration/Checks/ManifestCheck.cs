using Newtonsoft.Json.Linq;

namespace Game.Configuration.Checks;

/// <summary>Checks that the manifest knows the version of every data set.</summary>
public sealed class ManifestCheck : ContentCheck
{
    private const string Manifest = "ConfigsManifest";

    protected override string FileName => $"JSON/{Manifest}.json";

    protected override void Check()
    {
        var versions = Content.Read<ConfigsVersionData>(FileName).Versions;
        RequireUnique(versions.Select(version => version.Name));

        foreach (var file in Directory.GetFiles(Path.Combine(Content.Folder, "JSON")).Select(path => Path.GetFileName(path)))
        {
            var name = Path.GetFileNameWithoutExtension(file);
            if (JObject.Parse(Content.ReadText($"JSON/{file}"))["Version"]?.Value<int>() is { } version && name != Manifest)
                Require(
                    versions.Find(entry => entry.Name == name)?.Version == version,
                    name,
                    $"has version {version}: write it into the manifest");
        }
    }
}
