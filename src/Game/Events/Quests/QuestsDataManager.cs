using Game.Configuration;
using Game.World.Countries;

namespace Game.Events.Quests;

/// <inheritdoc cref="IQuestsDataManager"/>
public sealed class QuestsDataManager : BaseRemoteDataManager<QuestsSettingsData>, IQuestsDataManager
{
    private ICountriesDataManager _countriesDataManager = null!;

    public void Construct(ICountriesDataManager countriesDataManager) => _countriesDataManager = countriesDataManager;

    public override string GetSaveFileName() => "QuestsSettings.json";

    public IReadOnlyList<QuestData> GetAllQuestsPresetsData() => CurrentSettingsData.QuestsPressets;

    // A quest whose country doesn't exist could never be done.
    public override void CheckAndUpdatedSettingsData() => CurrentSettingsData.QuestsPressets.RemoveAll(quest =>
        quest.Tasks.OfType<IColonizeCountryQuestTaskData>().Any(task => _countriesDataManager.GetCountrySettingsDataByKey(task.TargetCountryKey) == null));
}
