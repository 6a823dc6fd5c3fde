namespace Game.Configuration.Keys;

/// <summary>How quests and their tasks are named.</summary>
public static class QuestKeys
{
    public const string Suffix = "_quest";
    public const string ColonizeTaskSuffix = "_colonize_country_quest_task";

    public static string ColonizeTask(string countryName) => countryName.ToLowerInvariant() + ColonizeTaskSuffix;
}
