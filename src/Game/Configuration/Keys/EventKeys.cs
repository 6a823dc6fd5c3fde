namespace Game.Configuration.Keys;

/// <summary>Keys of actions, of sources of effects, and of effects that open a part of the game.</summary>
public static class EffectKeys
{
    public const string ExploreAllCountries = "explore_all_countries_action";
    public const string ColonizeColoniesOnWin = "colonize_colonies_on_win_action";

    public const string StorylineSource = "Storyline";
    public const string QuestsSource = "game_quests";
    public const string PoliciesSource = "Policies";

    public const string OpenBank = "open_bank_effect";
    public const string OpenTrade = "open_trade_effect";
}

/// <summary>How quests and their tasks are named.</summary>
public static class QuestKeys
{
    public const string Suffix = "_quest";
    public const string ColonizeTaskSuffix = "_colonize_country_quest_task";

    public static string ColonizeTask(string countryName) => countryName.ToLowerInvariant() + ColonizeTaskSuffix;
}
