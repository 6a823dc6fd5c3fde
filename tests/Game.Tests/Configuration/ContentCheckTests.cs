using Foundation.Storage;
using Game.Configuration.Checks;

namespace Game.Tests.Configuration;

public sealed class ContentCheckTests : IDisposable
{
    /// <summary>What is still to be done in the content doesn't matter here.</summary>
    private static readonly Lazy<IReadOnlyList<ContentFinding>> Known =
        new(() => ContentCheck.RunAll(new ShippedContent(ContentFolder.Path)));

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("meridian-test-");

    public ContentCheckTests()
    {
        foreach (var part in new[] { "JSON", "Assets", "texts" })
        {
            var copy = _folder.CreateSubdirectory(part).FullName;
            foreach (var file in Directory.GetFiles(ContentFolder.File(part)))
                File.Copy(file, Path.Combine(copy, Path.GetFileName(file)));
        }

        foreach (var part in new[] { "map", "pictures" })
            Directory.CreateSymbolicLink(Path.Combine(_folder.FullName, part), ContentFolder.File(part));
    }

    public void Dispose() => _folder.Delete(recursive: true);

    [Theory]
    [InlineData("JSON/Countries.json", "\"Population\"", "\"Popullation\"", "Popullation")]
    [InlineData("JSON/Countries.json", "\"spain_leader_1_leader\"", "\"spain_leader_7_leader\"", "spain_country")]
    [InlineData("JSON/Countries.json", "\"Spain\"", "\"Spane\"", "spain_country")]
    [InlineData("JSON/Policies.json", "\"income\"", "\"imcome\"", "economic_miracle_policy")]
    [InlineData("JSON/Armies.json", "\"Level\": 2,", "\"Level\": 3,", "militia_unit")]
    [InlineData("JSON/Armies.json", "Game.Army.Data.AbstractArmyInfo, Game", "System.Diagnostics.Process, System", "Process")]
    [InlineData("texts/en.json", "\"RESOURCES/oil_name\"", "\"RESOURCES/oill_name\"", "oil")]
    [InlineData("Assets/Pictures.json", "\"tanks_army\"", "\"tanks\"", "tanks_army")]
    [InlineData("Assets/Pictures.json", "\"icons/panda\"", "\"icons/penguin\"", "The Panda Who Stays Awake")]
    [InlineData("Assets/Pictures.json", "portraits/spain_leader_1_leader", "portraits/spain_leader_0_leader", "spain_leader_1_leader")]
    [InlineData("Assets/Countries.json", "\"titles/spain_country\"", "null", "spain_country")]
    [InlineData("Assets/Countries.json", "\"titles/spain_country\"", "\"titles/france_country\"", "titles/france_country")]
    public void A_mistake_is_found_and_named(string file, string right, string wrong, string named)
    {
        var path = Path.Combine(_folder.FullName, file);
        var text = File.ReadAllText(path);
        Assert.Contains(right, text);
        File.WriteAllText(path, text.Replace(right, wrong));

        var findings = ContentCheck.RunAll(new ShippedContent(_folder.FullName)).Except(Known.Value);
        Assert.Contains(findings, finding => finding.ToString().Contains(named));
    }
}
