namespace Client;

public static partial class Terms
{
    public const string OneWorld = "GAME_OVER/one_world";
    public const string LastToJoin = "GAME_OVER/last_to_join";
    public const string HasFallen = "GAME_OVER/has_fallen";
    public const string TakenBy = "GAME_OVER/taken_by";
    public const string TakenByCreditors = "GAME_OVER/taken_by_creditors";

    // What there is to tell
    public const string Year = "GAME_OVER/year";
    public const string Years = "GAME_OVER/years";
    public const string Month = "GAME_OVER/month";
    public const string Months = "GAME_OVER/months";
    public const string Day = "GAME_OVER/day";
    public const string Days = "GAME_OVER/days";
    public const string SinceDate = "GAME_OVER/since";

    public const string CountryIsYours = "GAME_OVER/country_is_yours";
    public const string CountriesAreYours = "GAME_OVER/countries_are_yours";
    public const string CountryWasYours = "GAME_OVER/country_was_yours";
    public const string CountriesWereYours = "GAME_OVER/countries_were_yours";
    public const string IsAlly = "GAME_OVER/is_ally";
    public const string AreAllies = "GAME_OVER/are_allies";
    public const string WasAlly = "GAME_OVER/was_ally";
    public const string WereAllies = "GAME_OVER/were_allies";
    public const string BattleFought = "GAME_OVER/battle";
    public const string BattlesFought = "GAME_OVER/battles";

    public const string ManyPeople = "GAME_OVER/people";
    public const string Millions = "GAME_OVER/millions";
    public const string Billions = "GAME_OVER/billions";
    public const string FollowFaith = "GAME_OVER/follow";
    public const string FollowedFaith = "GAME_OVER/followed";
    public const string EverySecond = "GAME_OVER/every_second";
}
