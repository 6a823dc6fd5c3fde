using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Progress.Leaders;
using Game.Texts;
using Geography;

namespace Game.World.Countries;

/// <summary>Checks the catalogue of countries.</summary>
public sealed class CountriesCheck : ContentCheck
{
    private const int LabelsPerCountry = 4;

    protected override string FileName => "JSON/Countries.json";

    protected override void Check()
    {
        var countries = Content.Read<CountriesSettingsData>(FileName).Countries;
        var labels = Content.Read<CountriesLabelsSettingsData>("JSON/CountriesLabels.Json").Labels.ConvertAll(label => label.Key);
        var leaders = Content.Read<LeadersSettingsData>("JSON/Leaders.json").Leaders.Select(leader => leader.Key).ToHashSet();
        var shipped = Content.Read<CountriesAssets>("Assets/Countries.json");
        var assets = shipped.Countries.ToDictionary(country => country.Key);

        RequireUnique(countries.Select(country => country.Key));
        RequireUnique(countries.Select(country => country.Name));
        RequireUnique(assets.Values.Select(asset => asset.CountryTitleFullImage?.Name).OfType<string>());
        CompareWithMap(countries);
        foreach (var name in shipped.StarredCountries)
            Require(countries.Exists(country => country.Name == name), name, "has a star, but there is no country of this name");

        foreach (var key in CountryKeys.NeverFirstTarget)
            Require(Content.CountryKeys.Contains(key), key, "is missing or spelled differently, and the tutorial knows it under this key");

        foreach (var country in countries)
        {
            Require(
                country.Key.EndsWith(CountryKeys.Suffix) && !country.Key.Any(char.IsAsciiDigit),
                country.Key,
                "needs a key without digits that ends with _country");
            Require(!CountryKeys.Deprecated.Contains(country.Key), country.Key, "is too small for the map and never ships: delete it");
            Require(country is { Population: > 0, TotalAreaKm2: > 0 }, country.Key, "needs its population and area");
            Require(country.Leaders.Count == LeadersSettings.LeadersCount, country.Key, "needs three leaders, one of each kind");
            Require(country.Labels.Distinct().Count() == LabelsPerCountry, country.Key, "needs four different labels");
            RequireTexts(LocCategory.COUNTRY_CATEGORY, country.Key);
            RequireText(country.Key, $"{LocCategory.COUNTRY_CATEGORY}/{country.Key}_welcomeTitle");

            foreach (var leader in country.Leaders)
                RequireKnown(country.Key, leader, leaders, "Leaders.json");
            foreach (var label in country.Labels)
                RequireKnown(country.Key, label, labels, "CountriesLabels.Json");
            foreach (var tag in country.Tags)
                RequireKnown(country.Key, tag, CountryTags.All, "the tags of countries");
            foreach (var resource in country.StrategicResourcesPresset.Resources)
                RequireResource(country.Key, resource.Key);

            if (assets.TryGetValue(country.Key, out var asset))
                CheckAsset(country, asset);
            else
                Report(country.Key, "needs its pictures in Assets/Countries.json, or the game leaves it out");
        }
    }

    private void CompareWithMap(List<CountrySettingsData> countries)
    {
        var onMap = WorldMap.Load(Path.Combine(Content.Folder, WorldMap.File)).Countries
            .ToDictionary(country => country.Key, country => country.Name);

        foreach (var country in countries)
            Require(
                onMap.GetValueOrDefault(country.Key) == country.Name,
                country.Key,
                "has another name on the map, or isn't there: compare map/WorldCountries.csv and build the map anew");
        foreach (var key in onMap.Keys.Except(countries.Select(country => country.Key)))
            Report(key, "is on the map and has to be described here");
    }

    private void CheckAsset(CountrySettingsData country, CountryDataAsset asset)
    {
        Require(asset.Flag != null, country.Key, "needs a flag in Assets/Countries.json");
        Require(asset.CountryTitleFullImage != null, country.Key, "needs its scene in Assets/Countries.json, or it shows a map instead");
        Require(
            asset.CountryTitleStripMiddle is > 0 and < 1,
            country.Key,
            "needs a height between 0 and 1 at which a strip of its scene shows most");

        foreach (var resource in country.StrategicResourcesPresset.Resources)
            Require(
                asset.OverrideIndustries.Exists(industry => industry.ResourceKey == resource.Key),
                country.Key,
                $"needs an industry for '{resource.Key}' in Assets/Countries.json");
        foreach (var industry in asset.OverrideIndustries)
            RequireText(country.Key, $"{LocCategory.PRODUCTION}/{industry.IndustryName}_name");
    }
}
