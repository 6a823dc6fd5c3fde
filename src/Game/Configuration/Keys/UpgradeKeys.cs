namespace Game.Configuration.Keys;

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

    /// <summary>A track of an army whose key ends so raises the army's capacity.</summary>
    public const string ArmyCapacitySuffix = "army_capacity_upgrade";
}
