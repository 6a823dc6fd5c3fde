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
