using Foundation.Services;
using Foundation.Texts;
using Game.Rewards.Daily;

namespace Game.Texts;

/// <summary>Finds any text by its full term.</summary>
public interface ILocalizationService
{
    /// <returns>None when the language has no text for the term.</returns>
    string? GetLocalization(string key);
}

/// <summary>Finds the text for a key of the game's data, in the player's language.</summary>
public sealed partial class LocalizationService :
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
    [Service] private ITermTables _terms;

    public string? GetLocalization(string key) => _terms.GetTranslation(key);

    public string? GetCountryNameLocalization(string countryKey) => GetName(LocCategory.COUNTRY_CATEGORY, countryKey);

    public string? GetCountryNameInText(string countryKey) =>
        GetLocalization(LocCategory.COUNTRY_CATEGORY, countryKey + "_nameInText") ?? GetCountryNameLocalization(countryKey);

    public string? GetCountryOtherNamesLocalization(string countryKey) =>
        GetLocalization(LocCategory.COUNTRY_CATEGORY, countryKey + "_otherNames");

    public string? GetCountryDescriptionLocalization(string countryKey) => GetDescription(LocCategory.COUNTRY_CATEGORY, countryKey);

    public string? GetCountryWelcomeTitleLocalization(string countryKey) =>
        GetLocalization(LocCategory.COUNTRY_CATEGORY, countryKey + "_welcomeTitle");

    public string? GetLeaderNameLocalization(string leaderKey) => GetName(LocCategory.LEADERS_CATEGORY, leaderKey);

    public string? GetLeaderNicknameLocalization(string leaderKey) =>
        GetLocalization(LocCategory.LEADERS_CATEGORY, leaderKey + "_nickname");

    public string? GetLeaderStoryLocalization(string leaderKey) => GetLocalization(LocCategory.LEADERS_CATEGORY, leaderKey + "_story");

    public string? GetLeaderSloganLocalization(string leaderKey) => GetLocalization(LocCategory.LEADERS_CATEGORY, leaderKey + "_slogan");

    public string? GetLeaderDescriptionLocalization(string leaderKey) => GetDescription(LocCategory.LEADERS_CATEGORY, leaderKey);

    public string? GetLeaderCharacteristicLocalization(string leaderKey) =>
        GetLocalization(LocCategory.LEADERS_CATEGORY, leaderKey + "_characteristic");

    public string? GetDifficultyName(string difficultyKey) => GetName(LocCategory.DIFFICULTY, difficultyKey);

    public string? GetDifficultyDescription(string difficultyKey) => GetDescription(LocCategory.DIFFICULTY, difficultyKey);

    public string? GetSkillName(string skillKey) => GetName(LocCategory.SKILLS, skillKey);

    public string? GetSkillDescription(string skillKey) => GetDescription(LocCategory.SKILLS, skillKey);

    public string? GetUpgradeName(string upgradeKey) => GetName(LocCategory.UPGRADES, upgradeKey);

    public string? GetUpgradeDescription(string upgradeKey) => GetDescription(LocCategory.UPGRADES, upgradeKey);

    public string? GetProductionName(string productionKey) => GetName(LocCategory.PRODUCTION, productionKey);

    public string? GetTitleName(string term) => GetLocalization(term);

    public string? GetProductionDescription(string productionKey) => GetDescription(productionKey);

    public string? GetArmyUnitName(string unitKey) => GetName(LocCategory.ARMY, unitKey);

    public string? GetResult(string key) => GetLocalization(LocCategory.ARMY, key);

    public string? GetArmyName(string armyKey) => GetName(LocCategory.ARMY, armyKey);

    public string? GetArmyUnitDescription(string unitKey) => GetDescription(LocCategory.ARMY, unitKey);

    public string? GetSphereOfInfluenceName(string sphereName) => GetName(sphereName);

    public string? GetSphereOfInfluenceBuildingName(string term) => GetLocalization(term);

    public string? GetPolicyName(string policyKey) => GetName(LocCategory.POLICIES, policyKey);

    public string? GetPolicyDescription(string policyKey) => GetDescription(LocCategory.POLICIES, policyKey);

    public string? GetPolicyDrawback(string policyKey) => GetLocalization(LocCategory.POLICIES, policyKey + "_drawback");

    public string? GetPolicyReport(string policyKey) => GetLocalization(LocCategory.POLICIES, policyKey + "_report");

    public string? GetEventName(string eventKey) => GetName(LocCategory.EVENTS_CATEGORY, eventKey);

    public string? GetEventDescription(string eventKey) => GetDescription(LocCategory.EVENTS_CATEGORY, eventKey);

    // Keys of quests may hold a dash to be read more easily. The names of their texts have none.
    public string? GetQuestName(string questKey) => GetName(LocCategory.QUESTS, questKey.Replace("–", ""));

    public string? GetResourceNameLocalization(string resourceKey) => GetName(LocCategory.RESOURCES, resourceKey);

    public string? GetTimedEventName(string eventKey) => GetName(LocCategory.TIMED_EVENTS, eventKey);

    public string? GetTimedEventDescription(string eventKey) => GetDescription(LocCategory.TIMED_EVENTS, eventKey);

    public string? GetDiplomacyText(string key) => GetLocalization(LocCategory.DIPLOMACY, key);

    public string? GetBenefitName(string benefitKey) => GetName(LocCategory.BENEFITS, benefitKey);

    public string? GetBenefitDescription(string benefitKey) => GetDescription(LocCategory.BENEFITS, benefitKey);

    public string? GetBenefitNote(string benefitKey) => GetLocalization(LocCategory.BENEFITS, benefitKey + "_note");

    public string? GetPhaseName(string chapterKey) => GetName(LocCategory.STORYLINE, chapterKey);

    public string? GetPhaseDescription(string chapterKey) => GetDescription(LocCategory.STORYLINE, chapterKey);

    public string? GetManagerName(string managerKey) => GetName(LocCategory.COUNTRY_MANAGERS, managerKey);

    public string? GetManagerDescription(string managerKey) => GetDescription(LocCategory.COUNTRY_MANAGERS, managerKey);

    public string? GetDailyQuestName(DailyQuestTaskKey taskKey) => GetName(LocCategory.DAILY_QUESTS, taskKey.ToString());

    public string? GetLocalization(string category, string key) => GetLocalization($"{category}/{key}");

    public string? GetName(string key) => GetLocalization(key + "_name");

    public string? GetName(string category, string key) => GetName($"{category}/{key}");

    public string? GetDescription(string key) => GetLocalization(key + "_description");

    public string? GetDescription(string category, string key) => GetDescription($"{category}/{key}");
}

/// <summary>The first part of a term: the kind of its subject.</summary>
public static class LocCategory
{
    public const string LEADERS_CATEGORY = "LEADER";
    public const string COUNTRY_CATEGORY = "COUNTRY";
    public const string EVENTS_CATEGORY = "EVENTS";
    public const string ARMY = "ARMY";
    public const string TIMED_EVENTS = "TIMEDEVENTS";
    public const string DIPLOMACY = "DIPLOMACY";
    public const string COUNTRY_MANAGERS = "CountryManagers";
    public const string DAILY_QUESTS = "DAILY_QUESTS";
    public const string STORYLINE = "STORYLINE";
    public const string BENEFITS = "BENEFITS";
    public const string RESOURCES = "RESOURCES";
    public const string QUESTS = "QUESTS";
    public const string DIFFICULTY = "DIFFICULTY";
    public const string SKILLS = "SKILLS";
    public const string UPGRADES = "UPGRADE";
    public const string PRODUCTION = "PRODUCTION";
    public const string POLICIES = "POLICIES";
}
