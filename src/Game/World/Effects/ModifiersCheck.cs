using Game.Configuration.Checks;
using Newtonsoft.Json.Linq;

namespace Game.World.Effects;

/// <summary>Checks that every modifier that ships changes something.</summary>
public sealed class ModifiersCheck : ContentCheck
{
    private string _file = "";

    protected override string FileName => _file;

    protected override void Check()
    {
        foreach (var folder in new[] { "JSON", "Assets" })
        {
            foreach (var file in Directory.GetFiles(Path.Combine(Content.Folder, folder)).Order())
            {
                _file = $"{folder}/{Path.GetFileName(file)}";
                CheckFile(JToken.Parse(Content.ReadText(_file)));
            }
        }
    }

    private void CheckFile(JToken root)
    {
        foreach (var list in ListsIn(root))
        {
            var carrier = (JObject)list.Parent!.Parent!;
            var key = NameOf(carrier);
            Require(list.Count > 0 || carrier["ActionKey"] != null, key, "carries no modifier and no action, so it does nothing");

            foreach (var modifier in list)
                CheckModifier(key, modifier, KeysAddedBy(carrier));
        }
    }

    private void CheckModifier(string key, JToken modifier, ModifierKey[] added)
    {
        var tags = modifier["Tags"]?.Values<string>().OfType<string>().ToArray() ?? [];
        var value = modifier["Value"]?.Value<float>() ?? 0;

        Require(
            ModifierListeners.Hear(tags, Content.CountryKeys, added),
            key,
            $"changes nothing: no rule asks for the tags [{string.Join(", ", tags)}]");
        Require(value != 0 && float.IsFinite(value), key, "changes a value by nothing");
        Require(modifier["TagsSet"] == null, key, "has to leave out \"TagsSet\"");
    }

    private ModifierKey[] KeysAddedBy(JObject carrier) => _file switch
    {
        "Assets/InfluenceBenefits.json" => [ModifierKey.Country],
        "JSON/Armies.json"
            or "JSON/Buildings.json"
            or "JSON/CountryManagersConfig.json" when carrier["IsLocal"]?.Value<bool>() == true => [ModifierKey.Country],
        _ => [],
    };

    private static IEnumerable<JArray> ListsIn(JToken root) =>
        root.SelectTokens("$..Modificators").Concat(root.SelectTokens("$..ModificatorLevels")).OfType<JArray>();

    private static string NameOf(JToken carrier) =>
        carrier.AncestorsAndSelf()
            .OfType<JObject>()
            .Select(record => record["Key"]?.Value<string>())
            .FirstOrDefault(key => !string.IsNullOrEmpty(key))
            ?? carrier.Path;
}
