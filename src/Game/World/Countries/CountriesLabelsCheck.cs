using Game.Configuration.Checks;

namespace Game.World.Countries;

/// <summary>Checks the traits of countries.</summary>
public sealed class CountriesLabelsCheck : ContentCheck
{
    protected override string FileName => "JSON/CountriesLabels.Json";

    protected override void Check()
    {
        var labels = Content.Read<CountriesLabelsSettingsData>(FileName).Labels;
        RequireUnique(labels.Select(label => label.Key));
        foreach (var label in labels)
        {
            Require(label.Name.Length > 0 && label.Description.Length > 0, label.Key, "needs a name and a description");
            RequirePicture(label.Key);
        }
    }
}
