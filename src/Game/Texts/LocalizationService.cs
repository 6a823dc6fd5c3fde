using Foundation.Texts;
using Game.Rewards.Daily;

namespace Game.Texts;

/// <summary>Turns the keys of the game's things into texts in the player's language.</summary>
public sealed class LocalizationService :
    ILocalizationService,
    ICountriesLocalization,
    ILeadersLocalization,
    IDifficultiesLocalization,
    ISkillsLocalization,
    IUpgradesLocalization,
    IProductionLocalization,
    IArmyLocalization,
    ISphereInfluenceLocalization,
    IPoliciesLocalization,
    ICountriesEventsLocalization,
    IQuestLocalization,
    IResourcesLocalization,
    ITimedEventsLocalization,
    IDiplomacyLocalization,
    IBenefitsLocalization,
    IStorylineLocalization,
    ICountryManagersLocalization,
    IDailyQuestsLocalization
{
    private ITermTables _terms = null!;

    public void Construct(ITermTables terms) => _terms = terms;

    public string? GetLocalization(string key) => _terms.GetTranslation(key);

    public string? GetCountryNameLocalization(string countryKey) => Find(LocCategory.COUNTRY_CATEGORY, countryKey + "_name");

    public string? GetCountryDescriptionLocalization(string countryKey) => Find(LocCategory.COUNTRY_CATEGORY, countryKey + "_description");

    public string? GetLeaderNameLocalization(string leaderKey) => Find(LocCategory.LEADERS_CATEGORY, leaderKey + "_name");

    public string? GetLeaderNicknameLocalization(string leaderKey) => Find(LocCategory.LEADERS_CATEGORY, leaderKey + "_nickname");

    public string? GetLeaderStoryLocalization(string leaderKey) => Find(LocCategory.LEADERS_CATEGORY, leaderKey + "_story");

    public string? GetLeaderSloganLocalization(string leaderKey) => Find(LocCategory.LEADERS_CATEGORY, leaderKey + "_slogan");

    public string? GetLeaderDescriptionLocalization(string leaderKey) => Find(LocCategory.LEADERS_CATEGORY, leaderKey + "_description");

    public string? GetDifficultyName(string difficultyKey) => Find(LocCategory.DIFFICULTY, difficultyKey + "_name");

    public string? GetDifficultyDescription(string difficultyKey) => Find(LocCategory.DIFFICULTY, difficultyKey + "_description");

    public string? GetSkillName(string skillKey) => Find(LocCategory.SKILLS, skillKey + "_name");

    public string? GetSkillDescription(string skillKey) => Find(LocCategory.SKILLS, skillKey + "_description");

    public string? GetUpgradeName(string upgradeKey) => Find(LocCategory.UPGRADES, upgradeKey + "_name");

    public string? GetUpgradeDescription(string upgradeKey) => Find(LocCategory.UPGRADES, upgradeKey + "_description");

    public string? GetProductionName(string productionKey) => Find(LocCategory.PRODUCTION, productionKey + "_name");

    public string? GetTitleName(string term) => _terms.GetTranslation(term);

    public string? GetProductionDescription(string productionKey) => _terms.GetTranslation(productionKey + "_description");

    public string? GetArmyUnitName(string unitKey) => Find(LocCategory.ARMY, unitKey + "_name");

    public string? GetResult(string key) => Find(LocCategory.ARMY, key);

    public string? GetArmyName(string armyKey) => Find(LocCategory.ARMY, armyKey + "_name");

    public string? GetArmyUnitDescription(string unitKey) => Find(LocCategory.ARMY, unitKey + "_description");

    public string? GetSphereOfInfluenceName(string sphereName) => _terms.GetTranslation(sphereName + "_name");

    public string? GetSphereOfInfluenceBuildingName(string term) => _terms.GetTranslation(term);

    public string? GetPolicyName(string policyKey) => Find(LocCategory.POLICIES, policyKey + "_name");

    public string? GetPolicyDescription(string policyKey) => Find(LocCategory.POLICIES, policyKey + "_description");

    public string? GetPolicyReport(string policyKey) => Find(LocCategory.POLICIES, policyKey + "_report");

    public string? GetEventName(string eventKey) => Find(LocCategory.EVENTS_CATEGORY, eventKey + "_name");

    public string? GetEventDescription(string eventKey) => Find(LocCategory.EVENTS_CATEGORY, eventKey + "_description");

    // A dash in the key of a quest is there for people who read the data.
    public string? GetQuestName(string questKey) => Find(LocCategory.QUESTS, questKey.Replace("–", "") + "_name");

    public string? GetResourceNameLocalization(string resourceKey) => Find(LocCategory.RESOURCES, resourceKey + "_name");

    public string? GetTimedEventName(string eventKey) => Find(LocCategory.TIMED_EVENTS, eventKey + "_name");

    public string? GetTimedEventDescription(string eventKey) => Find(LocCategory.TIMED_EVENTS, eventKey + "_description");

    public string? GetDiplomacyText(string key) => Find(LocCategory.DIPLOMACY, key);

    public string? GetBenefitName(string benefitKey) => Find(LocCategory.BENEFITS, benefitKey + "_name");

    public string? GetBenefitDescription(string benefitKey) => Find(LocCategory.BENEFITS, benefitKey + "_description");

    public string? GetPhaseName(string chapterKey) => Find(LocCategory.STORYLINE, chapterKey + "_name");

    public string? GetPhaseDescription(string chapterKey) => Find(LocCategory.STORYLINE, chapterKey + "_description");

    public string? GetManagerName(string managerKey) => Find(LocCategory.COUNTRY_MANAGERS, managerKey + "_name");

    public string? GetDailyQuestName(DailyQuestTaskKey taskKey) => Find(LocCategory.DAILY_QUESTS, taskKey + "_name");

    private string? Find(string category, string key) => _terms.GetTranslation($"{category}/{key}");
}
