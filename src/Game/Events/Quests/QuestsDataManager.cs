/*
 * Supplies the quest presets and checks them. QuestsDataManager hands out the list of the current
 * settings and removes quests that aim at an unknown country, while QuestsCheck reads the content
 * files and puts its rules on keys, texts, rewards and countries without changing anything.
 */
using Foundation.Services;
using Game.Configuration;
using Game.Configuration.Checks;
using Game.Configuration.Keys;
using Game.Texts;
using Game.World.Countries;
using Newtonsoft.Json;

namespace Game.Events.Quests;

public sealed class QuestsSettingsData : IRemoteConfigsData
{
    public int Version { get; set; }
    public List<QuestData> QuestsPressets { get; set; } = [];

    /// <summary>
    /// A null or empty list makes the settings invalid. JsonIgnore keeps this computed value out of
    /// the JSON.
    /// </summary>
    [JsonIgnore]
    public bool IsValidate => QuestsPressets is { Count: > 0 };
}

public interface IQuestsDataManager : IRemoteDataManager
{
    IReadOnlyList<QuestData> GetAllQuestsPresetsData();
}

/// <inheritdoc cref="IQuestsDataManager"/>
public sealed partial class QuestsDataManager : BaseRemoteDataManager<QuestsSettingsData>, IQuestsDataManager
{
    [Service] private ICountriesDataManager _countriesDataManager;

    public override string GetSaveFileName() => "QuestsSettings.json";

    /// <summary>
    /// This is the list of the settings itself, not a copy, so a later removal shows in it.
    /// </summary>
    public IReadOnlyList<QuestData> GetAllQuestsPresetsData() => CurrentSettingsData.QuestsPressets;

    // A quest whose country doesn't exist could never be done.
    public override void CheckAndUpdatedSettingsData() => CurrentSettingsData.QuestsPressets.RemoveAll(quest =>
        quest.Tasks.OfType<IColonizeCountryQuestTaskData>().Any(task =>
            _countriesDataManager.GetCountrySettingsDataByKey(task.TargetCountryKey) == null));
}

public sealed class QuestsCheck : ContentCheck
{
    protected override string FileName => "JSON/QuestsSettings.json";

    protected override void Check()
    {
        var quests = Content.Read<QuestsSettingsData>(FileName).QuestsPressets;
        // Maps each country's key to its name; ToDictionary throws if two countries share a key.
        var countries =
            Content.Read<CountriesSettingsData>("JSON/Countries.json").Countries.ToDictionary(
                country => country.Key, country => country.Name);
        RequireUnique(quests.Select(quest => quest.Key));
        foreach (var quest in quests)
        {
            RequireText(quest.Key, $"{LocCategory.QUESTS}/{quest.Key}_name");
            Require(!quest.Key.Contains('–'), quest.Key, "needs a key without dashes");
            Require(quest.Tasks.Count > 0, quest.Key, "needs something to do");
            // TrueForAll is true for an empty list, so the count has to be tested too.
            Require(
                quest.RewardEffects.Count > 0 && quest.RewardEffects.TrueForAll(effect => effect.Description.Length > 0),
                quest.Key,
                "needs a reward that is described");

            foreach (var task in quest.Tasks.OfType<ColonizeCountryQuestTaskData>())
            {
                RequireCountry(quest.Key, task.TargetCountryKey);
                // The expected task key is built from the country's name, so it can be compared
                // only when the country is known.
                if (countries.TryGetValue(task.TargetCountryKey, out var country))
                    Require(task.Key == QuestKeys.ColonizeTask(country), task.Key, $"has to be called '{QuestKeys.ColonizeTask(country)}'");
            }
        }
    }
}
