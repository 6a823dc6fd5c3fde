using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Texts;
using Game.World.Countries;

namespace Game.Events.Countries;

/// <summary>Checks the requests of countries.</summary>
public sealed class CountryEventsCheck : ContentCheck
{
    protected override string FileName => "JSON/WorldCountriesEvents.json";

    protected override void Check()
    {
        var requests = Content.Read<WorldCountriesEventsSettingsData>(FileName).Events;
        RequireUnique(requests.Select(request => request.Key));
        foreach (var request in requests)
        {
            RequireTexts(LocCategory.EVENTS_CATEGORY, request.Key);
            RequirePicture(request.Key);
            foreach (var tag in request.TargetCountriesTags)
                RequireKnown(request.Key, tag, CountryTags.All, "the tags of countries");
        }

        foreach (var country in Content.Read<CountriesSettingsData>("JSON/Countries.json").Countries)
            Require(requests.Exists(request => request.TargetCountriesTags.TrueForAll(country.Tags.Contains)), country.Key, "has nothing to ask for: add a request that fits its tags");
    }
}
