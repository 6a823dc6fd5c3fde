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
}
