namespace Client;

public static partial class Terms
{
    public const string ClickTarget = "MAP_UNITS/choose_target";
    public const string CountOfInterceptors = "MAP_UNITS/interceptors";
    public const string CountOfMissiles = "MAP_UNITS/missiles";
    public const string ExploreFirst = "MAP_UNITS/explore_first";
    public const string GetMissiles = "MAP_UNITS/get_missiles";
    public const string NoMissiles = "MAP_UNITS/no_missiles";
    public const string OutOfReach = "MAP_UNITS/out_of_reach";
    public const string MissilesHit = "MAP_UNITS/hit";
    public const string Strike = "MAP_UNITS/strike";
    public const string StrikeForecast = "MAP_UNITS/strike_forecast";
    public const string StrikeLosses = "MAP_UNITS/losses";
    public const string StrikePower = "MAP_UNITS/strike_power";
    public const string StrikeOn = "MAP_UNITS/strike_on";
    public const string YourOwnCountry = "MAP_UNITS/your_country";
}
