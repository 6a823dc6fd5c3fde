namespace Client;

public static partial class Terms
{
    public const string AllKinds = "ARMY_SHEET/all_kinds";
    public const string AsManyOfEach = "ARMY_SHEET/as_many_of_each";
    public const string BuyMissiles = "ARMY_SHEET/buy_missiles";
    public const string CountOfPower = "ARMY_SHEET/count_of_power";
    public const string CountOnMap = "ARMY_SHEET/on_map";
    public const string FreePlaces = "ARMY_SHEET/free_places";
    public const string HireMax = "ARMY_SHEET/hire_max";
    public const string GuardsOnly = "ARMY_SHEET/guards_only";
    public const string HitsWith = "ARMY_SHEET/hits_with";
    public const string HospitalBetter = "ARMY_SHEET/hospital_better";
    public const string HospitalChance = "ARMY_SHEET/hospital_chance";
    public const string HospitalPlaces = "ARMY_SHEET/hospital_places";
    public const string MakeStronger = "ARMY_SHEET/make_stronger";
    public const string MoreHits = "ARMY_SHEET/more_hits";
    public const string MorePlaces = "ARMY_SHEET/more_places";
    public const string MorePower = "ARMY_SHEET/more_power";
    public const string MoreReach = "ARMY_SHEET/more_reach";
    public const string NoneYet = "ARMY_SHEET/none_yet";
    public const string Power = "ARMY_SHEET/power";
    public const string PowerEach = "ARMY_SHEET/power_each";
    public const string PowerOfMost = "ARMY_SHEET/power_of_most";
    public const string SellHere = "ARMY_SHEET/sell";
    public const string SellFor = "ARMY_SHEET/sell_for";
    public const string SellSome = "ARMY_SHEET/sell_some";
    public const string SellNone = "ARMY_SHEET/sell_none";
    public const string SellUnits = "ARMY_SHEET/sell_units";
    public const string SellUnitsText = "ARMY_SHEET/sell_units_text";
    public const string SharedByCountries = "ARMY_SHEET/shared";
    public const string TickForArmy = "ARMY_SHEET/tick";
}
