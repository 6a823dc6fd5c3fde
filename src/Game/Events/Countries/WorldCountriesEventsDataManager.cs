using Foundation.Values;
using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Texts;
using Game.World.Countries;
using Newtonsoft.Json;

namespace Game.Events.Countries;

/// <summary>What countries ask money for, when and how much. Ranges go from X to Y.</summary>
public sealed class WorldCountriesEventsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<WorldCountryEventInfo> Events { get; set; } = [];

    /// <summary>Seconds until the next request.</summary>
    public Vector2Simplified RangeTimeToStartEvent { get; set; }

    /// <summary>Seconds at the start of a world without any request.</summary>
    public float DelayTimePerStartGameToActiveEventTimer { get; set; }

    public Vector2Simplified RangePriceCalculationMultiplierDependingOnProfitPerMinute { get; set; }

    [JsonIgnore]
    public bool IsValidate =>
        Events is { Count: > 0 } && IsRange(RangeTimeToStartEvent) && IsRange(RangePriceCalculationMultiplierDependingOnProfitPerMinute);

    private static bool IsRange(Vector2Simplified range) => range.X > 0 && range.X < range.Y;
}

/// <summary>The requests that countries can make.</summary>
public interface IWorldCountriesEventsDataManager : IRemoteDataManager
{
    WorldCountriesEventsSettingsData GetCurrentSettingsData();

    IWorldCountryEventInfo? GetWorldCountryEventInfo(string key);

    /// <summary>The requests that fit a country with these tags.</summary>
    List<IWorldCountryEventInfo> GetAllWorldCountriesEventsInfoByCountryTags(IReadOnlyCollection<string> countryTags);

    IReadOnlyList<IWorldCountryEventInfo> GetAllWorldCountriesEventsInfo();

    /// <summary>The requests that only this country makes.</summary>
    List<IWorldCountryEventInfo> GenerateWorldCountriesEventsInfo(ICountrySettingsData countrySettings);
}

/// <inheritdoc cref="IWorldCountriesEventsDataManager"/>
public sealed class WorldCountriesEventsDataManager
    : BaseRemoteDataManager<WorldCountriesEventsSettingsData>, IWorldCountriesEventsDataManager
{
    /// <summary>Points of relation for help, if the event names none.</summary>
    private const float DefaultRewardRelations = 10;

    private readonly Dictionary<string, WorldCountryEventInfo> _byKey = [];

    public override string GetSaveFileName() => "WorldCountriesEvents.json";

    public WorldCountriesEventsSettingsData GetCurrentSettingsData() => CurrentSettingsData;

    public IWorldCountryEventInfo? GetWorldCountryEventInfo(string key) => _byKey.GetValueOrDefault(key);

    public List<IWorldCountryEventInfo> GetAllWorldCountriesEventsInfoByCountryTags(IReadOnlyCollection<string> countryTags) =>
        [.. CurrentSettingsData.Events.Where(request => request.TargetCountriesTags.TrueForAll(countryTags.Contains))];

    public IReadOnlyList<IWorldCountryEventInfo> GetAllWorldCountriesEventsInfo() => CurrentSettingsData.Events;

    public List<IWorldCountryEventInfo> GenerateWorldCountriesEventsInfo(ICountrySettingsData countrySettings) =>
        [.. countrySettings.OverrideWorldEvents.Select(request => OwnEventOf(countrySettings.Key, request))];

    public override void CheckAndUpdatedSettingsData()
    {
        _byKey.Clear();
        foreach (var request in CurrentSettingsData.Events)
        {
            request.Image = Pictures.Get(request.Key, "event");
            _byKey.TryAdd(request.Key, request);
        }
    }

    private WorldCountryEventInfo OwnEventOf(string countryKey, CountryOverrideWorldEventData request)
    {
        var key = $"{countryKey}_{request.EventName}";
        if (!_byKey.TryGetValue(key, out var info))
        {
            _byKey[key] = info = new WorldCountryEventInfo
            {
                Key = key,
                Name = request.EventName,
                CountryOwnerKey = countryKey,
                Description = request.EventDescription,
                Image = request.EventImage ?? Pictures.Get(key, "event"),
                RewardRelations = DefaultRewardRelations,
            };
        }

        return info;
    }
}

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
            RequireFace(request.Key);
            foreach (var tag in request.TargetCountriesTags)
                RequireKnown(request.Key, tag, CountryTags.All, "the tags of countries");
        }

        foreach (var country in Content.Read<CountriesAssets>("Assets/Countries.json").Countries)
        {
            foreach (var request in country.OverrideWorldEvents)
                RequireFace($"{country.Key}_{request.EventName}");
        }

        foreach (var country in Content.Read<CountriesSettingsData>("JSON/Countries.json").Countries)
            Require(
                requests.Exists(request => request.TargetCountriesTags.TrueForAll(country.Tags.Contains)),
                country.Key,
                "has nothing to ask for: add a request that fits its tags");
    }
    /// <summary>The picture identifies a request, so each needs its own.</summary>
    private void RequireFace(string key)
    {
        RequireTexts(LocCategory.EVENTS_CATEGORY, key);
        RequirePicture(key);
        if (Content.Pictures.TryGetValue(key, out var picture))
        {
            foreach (var other in Content.Pictures.Where(other => other.Value == picture && other.Key != key))
                Report(key, $"shares its picture '{picture}' with '{other.Key}': choose another one");
        }
    }
}
