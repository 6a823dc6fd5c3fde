namespace Client;

public static partial class Terms
{
    public const string ChooseTarget = "NUCLEAR/choose_target";
    public const string ChooseThisTarget = "NUCLEAR/choose";
    public const string CodeComesLater = "NUCLEAR/code_later";
    public const string CrewRested = "NUCLEAR/crew_rested";
    public const string LaunchCode = "NUCLEAR/launch_code";
    public const string LaunchComesLater = "NUCLEAR/launch_later";
    public const string LaunchRocket = "NUCLEAR/launch_rocket";
    public const string MissingForStrike = "NUCLEAR/missing";
    public const string NoWayBack = "NUCLEAR/no_way_back";
    public const string NuclearForecast = "NUCLEAR/forecast";
    public const string NuclearStrike = "NUCLEAR/strike";
    public const string NuclearStrikeAbout = "NUCLEAR/strike_about";
    public const string RocketCrew = "NUCLEAR/crew";
    public const string StepCode = "NUCLEAR/step_code";
    public const string StepLaunch = "NUCLEAR/step_launch";
    public const string StepPrice = "NUCLEAR/step_price";
    public const string StepTarget = "NUCLEAR/step_target";
    public const string StrikeEffect = "NUCLEAR/effect";
    public const string StrikeMoney = "NUCLEAR/money";
    public const string TargetComesLater = "NUCLEAR/target_later";
    public const string WakeCrew = "NUCLEAR/wake_crew";
}
