namespace Client;

public static partial class Terms
{
    public const string Explorations = "EXPLORATION/explorations";
    public const string ResearchersAreHome = "EXPLORATION/all_home";
    public const string Exploring = "EXPLORATION/exploring";
    public const string BusinessMission = "EXPLORATION/business";
    public const string StealMission = "EXPLORATION/steal";
    public const string FreeResearchers = "EXPLORATION/researchers_free";
    public const string Free = "EXPLORATION/free";
    public const string KnownCountries = "EXPLORATION/known";
    public const string Home = "EXPLORATION/home";
    public const string Explored = "EXPLORATION/explored";

    public const string WorldChart = "WORLD/chart";
    public const string HeldCountries = "WORLD/held_countries";
    public const string NobodyHoldsMore = "WORLD/nobody_holds_more";
    public const string ShareOfWorld = "WORLD/share_of_world";
    public const string Armies = "WORLD/armies";
    public const string ShareOfStrongest = "WORLD/share_of_strongest";
    public const string AllCountries = "WORLD/all_countries";
    public const string YouHold = "WORLD/you_hold";
    public const string Place = "WORLD/place";
}
