using Game.Rewards.Daily;

namespace Game.Texts;

/// <summary>The texts of countries.</summary>
public interface ICountriesLocalization
{
    string? GetCountryNameLocalization(string countryKey);

    /// <summary>As it stands in a sentence: the Netherlands, France.</summary>
    string? GetCountryNameInText(string countryKey);

    /// <summary>What else it is called, with commas between; null for most.</summary>
    string? GetCountryOtherNamesLocalization(string countryKey);

    string? GetCountryDescriptionLocalization(string countryKey);

    /// <summary>The line that greets the player in his new country.</summary>
    string? GetCountryWelcomeTitleLocalization(string countryKey);
}

/// <summary>The texts of leaders.</summary>
public interface ILeadersLocalization
{
    string? GetLeaderNameLocalization(string leaderKey);

    string? GetLeaderNicknameLocalization(string leaderKey);

    string? GetLeaderStoryLocalization(string leaderKey);

    string? GetLeaderSloganLocalization(string leaderKey);

    string? GetLeaderDescriptionLocalization(string leaderKey);

    /// <summary>The leader in three words.</summary>
    string? GetLeaderCharacteristicLocalization(string leaderKey);
}

/// <summary>The texts of difficulties.</summary>
public interface IDifficultiesLocalization
{
    string? GetDifficultyName(string difficultyKey);

    string? GetDifficultyDescription(string difficultyKey);
}

/// <summary>The texts of skills.</summary>
public interface ISkillsLocalization
{
    string? GetSkillName(string skillKey);

    string? GetSkillDescription(string skillKey);
}

/// <summary>The texts of upgrade tracks.</summary>
public interface IUpgradesLocalization
{
    string? GetUpgradeName(string upgradeKey);

    string? GetUpgradeDescription(string upgradeKey);
}

/// <summary>The texts of industries.</summary>
public interface IProductionLocalization
{
    string? GetProductionName(string productionKey);

    string? GetTitleName(string term);

    string? GetProductionDescription(string productionKey);
}

/// <summary>The texts of strategic resources.</summary>
public interface IResourcesLocalization
{
    string? GetResourceNameLocalization(string resourceKey);
}

/// <summary>The texts of armies, their units and hospitals.</summary>
public interface IArmyLocalization
{
    string? GetArmyUnitName(string unitKey);

    string? GetResult(string key);

    string? GetArmyName(string armyKey);

    string? GetArmyUnitDescription(string unitKey);
}

/// <summary>The texts of influence.</summary>
public interface ISphereInfluenceLocalization
{
    string? GetSphereOfInfluenceName(string sphereName);

    string? GetSphereOfInfluenceBuildingName(string term);
}

/// <summary>The texts of benefits.</summary>
public interface IBenefitsLocalization
{
    string? GetBenefitName(string benefitKey);

    string? GetBenefitDescription(string benefitKey);

    /// <summary>The same in a few words.</summary>
    string? GetBenefitNote(string benefitKey);
}

/// <summary>What players say to each other.</summary>
public interface IDiplomacyLocalization
{
    string? GetDiplomacyText(string key);
}

/// <summary>The texts of policies.</summary>
public interface IPoliciesLocalization
{
    string? GetPolicyName(string policyKey);

    string? GetPolicyDescription(string policyKey);

    /// <summary>What the player gives up for it.</summary>
    string? GetPolicyDrawback(string policyKey);

    string? GetPolicyReport(string policyKey);
}

/// <summary>The texts of requests that countries make.</summary>
public interface ICountriesEventsLocalization
{
    string? GetEventName(string eventKey);

    string? GetEventDescription(string eventKey);
}

/// <summary>The texts of dated events.</summary>
public interface ITimedEventsLocalization
{
    string? GetTimedEventName(string eventKey);

    string? GetTimedEventDescription(string eventKey);
}

/// <summary>The texts of the chapters.</summary>
public interface IStorylineLocalization
{
    string? GetPhaseName(string chapterKey);

    string? GetPhaseDescription(string chapterKey);
}

/// <summary>The texts of quests.</summary>
public interface IQuestLocalization
{
    string? GetQuestName(string questKey);
}

/// <summary>The texts of daily quests.</summary>
public interface IDailyQuestsLocalization
{
    string? GetDailyQuestName(DailyQuestTaskKey taskKey);
}

/// <summary>The texts of country managers.</summary>
public interface ICountryManagersLocalization
{
    string? GetManagerName(string managerKey);

    /// <returns>His strength, in a word or two.</returns>
    string? GetManagerDescription(string managerKey);
}
