namespace Game.Configuration.Keys;

/// <summary>The buildings of a country and its six industries.</summary>
public static class BuildingKeys
{
    public const string Bank = "bank_building";
    public const string TradingCenter = "trading_center_building";
    public const string ScienceCenter = "science_center_building";
    public const string MilitaryBase = "military_base_building";

    /// <summary>In the order in which a country's start resources are dealt to them.</summary>
    public static IReadOnlyList<string> Industries { get; } =
    [
        "industry_1_production_build", "industry_2_production_build", "industry_3_production_build",
        "industry_4_production_build", "industry_5_production_build", "industry_6_production_build",
    ];
}

/// <summary>The strategic resources.</summary>
public static class ResourceKeys
{
    public const string Steel = "steel";
    public const string Food = "food";
    public const string Plastic = "plastic";
    public const string Aluminum = "aluminum";
    public const string Lithium = "lithium";
    public const string Copper = "copper";
    public const string AICore = "ai_core";
    public const string Oil = "oil";
    public const string Gas = "gas";
    public const string Gold = "gold";
    public const string Uranium = "uranium";
    public const string Titanium = "titanium";

    public static IReadOnlyList<string> All { get; } =
        [Steel, Food, Plastic, Aluminum, Lithium, Copper, AICore, Oil, Gas, Gold, Uranium, Titanium];
}

/// <summary>Everything a player raises level by level.</summary>
public static class UpgradeKeys
{
    public const string Military = "military_upgrade";
    public const string MilitaryLogistics = "military_logistics_upgrade";
    public const string Science = "science_upgrade";
    public const string CountResearchers = "count_researchers_upgrade";
    public const string SpeedExploring = "speed_exploring_upgrade";
    public const string CountShips = "count_ships_upgrade";
    public const string ShipsCapacity = "ships_capacity_upgrade";
    public const string LoanLimit = "loan_limit_upgrade";
    public const string InterestRate = "interest_rate_upgrade";
    public const string CountReligionBuildings = "count_religion_buildings_upgrade";
    public const string SpreadingSpeedReligion = "spreading_speed_religion_upgrade";
    public const string BoostResources = "boost_resources_upgrade";
    public const string ProductionIncome = "production_income_upgrade";
    public const string ProductionCapacity = "production_capacity_upgrade";
    public const string ProductionSpeed = "production_speed_upgrade";

    /// <summary>The end of all keys of upgrades that raise an army's capacity.</summary>
    public const string ArmyCapacitySuffix = "army_capacity_upgrade";
}
