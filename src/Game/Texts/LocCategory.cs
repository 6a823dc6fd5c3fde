namespace Game.Texts;

/// <summary>The first part of a term: what kind of thing the text is about.</summary>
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
