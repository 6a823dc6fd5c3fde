using Game.Configuration;
using Game.World.Countries;

namespace Game.Events.Countries;

/// <inheritdoc cref="IWorldCountriesEventsDataManager"/>
public sealed class WorldCountriesEventsDataManager : BaseRemoteDataManager<WorldCountriesEventsSettingsData>, IWorldCountriesEventsDataManager
{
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
