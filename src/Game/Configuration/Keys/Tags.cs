namespace Game.Configuration.Keys;

/// <summary>The single words that modifiers and the values they change are tagged with.</summary>
public static class Tags
{
    public const string Income = "income";
    public const string Army = "army";
    public const string Production = "production";
    public const string Power = "power";
    public const string SphereOfInfluence = "sphere_of_influence";

    public const string Colonized = "colonized";
    public const string Total = "total";

    public const string Capacity = "capacity";
    public const string Speed = "speed";
    public const string Storage = "storage";
    public const string Duration = "duration";
    public const string Limit = "limit";
    public const string Money = "money";

    public const string Resource = "resource";
    public const string Loan = "loan";
    public const string Trade = "trade";
    public const string Exploration = "exploration";
    public const string Revolt = "revolt";
    public const string Diplomacy = "diplomacy";
    public const string Price = "price";

    public const string Interest = "interest";
    public const string Reward = "reward";
    public const string Fleets = "fleets";
    public const string ShipCapacity = "ship_capacity";
    public const string Chance = "chance";
    public const string RelationPoints = "relation_points";

    public const string Buy = "buy";
    public const string Upgrade = "upgrade";
    public const string Building = "building";

    public const string Attack = "attack";
    public const string Defence = "defence";
    public const string Medicine = "medicine";
    public const string AttackRadius = "attack_radius";
    public const string Reinforcement = "reinforcement";
    public const string AirDefence = "air_defence";
    public const string ColonyShare = "colony_share";

    public const string SpreadSpeed = "spread_speed";
    public const string Religion = "religion";
    public const string Culture = "culture";
    public const string Business = "business";

    /// <summary>Names a parameter of armies on the map, never a modifier.</summary>
    public const string MovementSpeed = "movement_speed";
}

/// <summary>
/// The sets of tags that the rules ask for. A modifier counts only when its own set equals one of these, plus the keys that the rule adds.
/// </summary>
public static class TagSets
{
    public static IReadOnlyList<string> Income { get; } = [Tags.Income];
    public static IReadOnlyList<string> TotalIncome { get; } = [Tags.Income, Tags.Total];
    public static IReadOnlyList<string> Colonized { get; } = [Tags.Colonized];
    public static IReadOnlyList<string> IncomeOfColonies { get; } = [Tags.Income, Tags.Colonized];

    public static IReadOnlyList<string> ProductionCapacity { get; } = [Tags.Production, Tags.Capacity];
    public static IReadOnlyList<string> ProductionSpeed { get; } = [Tags.Production, Tags.Speed];

    public static IReadOnlyList<string> ResourceStorage { get; } = [Tags.Resource, Tags.Storage];
    public static IReadOnlyList<string> ResourceSpeed { get; } = [Tags.Resource, Tags.Speed];

    public static IReadOnlyList<string> LoanLimit { get; } = [Tags.Loan, Tags.Limit];
    public static IReadOnlyList<string> LoanDuration { get; } = [Tags.Loan, Tags.Duration];
    public static IReadOnlyList<string> LoanInterest { get; } = [Tags.Loan, Tags.Interest];

    public static IReadOnlyList<string> TradeReward { get; } = [Tags.Trade, Tags.Reward];
    public static IReadOnlyList<string> TradeFleets { get; } = [Tags.Trade, Tags.Fleets];
    public static IReadOnlyList<string> TradeShipCapacity { get; } = [Tags.Trade, Tags.ShipCapacity];
    public static IReadOnlyList<string> TradeDuration { get; } = [Tags.Trade, Tags.Duration];

    public static IReadOnlyList<string> BuyPrice { get; } = [Tags.Price, Tags.Buy];
    public static IReadOnlyList<string> UpgradePrice { get; } = [Tags.Price, Tags.Upgrade];
    public static IReadOnlyList<string> ArmyBuyPrice { get; } = [Tags.Price, Tags.Buy, Tags.Army];
    public static IReadOnlyList<string> BuildingBuyPrice { get; } = [Tags.Price, Tags.Buy, Tags.Building];
    public static IReadOnlyList<string> BuildingUpgradePrice { get; } = [Tags.Price, Tags.Upgrade, Tags.Building];

    public static IReadOnlyList<string> ArmyAttack { get; } = [Tags.Army, Tags.Attack];
    public static IReadOnlyList<string> ArmyDefence { get; } = [Tags.Army, Tags.Defence];
    public static IReadOnlyList<string> ArmyPower { get; } = [Tags.Army, Tags.Power];
    public static IReadOnlyList<string> ArmyCapacity { get; } = [Tags.Army, Tags.Capacity];
    public static IReadOnlyList<string> ArmyReinforcement { get; } = [Tags.Army, Tags.Reinforcement];
    public static IReadOnlyList<string> ArmyMedicine { get; } = [Tags.Army, Tags.Medicine];
    public static IReadOnlyList<string> ArmyMedicineCapacity { get; } = [Tags.Army, Tags.Medicine, Tags.Capacity];
    public static IReadOnlyList<string> ArmyAttackRadius { get; } = [Tags.Army, Tags.AttackRadius];
    public static IReadOnlyList<string> AirDefence { get; } = [Tags.Army, Tags.AirDefence];
    public static IReadOnlyList<string> ColonyShare { get; } = [Tags.Army, Tags.ColonyShare];

    /// <summary>Parameters of an army on the map, not modifiers.</summary>
    public static IReadOnlyList<string> AttackRadiusParameter { get; } = [Tags.AttackRadius];
    public static IReadOnlyList<string> MovementSpeedParameter { get; } = [Tags.MovementSpeed];

    public static IReadOnlyList<string> SpherePower { get; } = [Tags.Power, Tags.SphereOfInfluence];
    public static IReadOnlyList<string> ReligionSpeed { get; } = [Tags.SphereOfInfluence, Tags.SpreadSpeed, Tags.Religion];
    public static IReadOnlyList<string> RevoltChance { get; } = [Tags.Revolt, Tags.Chance];
    public static IReadOnlyList<string> RelationPoints { get; } = [Tags.Diplomacy, Tags.RelationPoints];

    public static IReadOnlyList<string> ExplorationSpeed { get; } = [Tags.Exploration, Tags.Speed];
    public static IReadOnlyList<string> ExplorationMoney { get; } = [Tags.Exploration, Tags.Money];
    public static IReadOnlyList<string> ExplorationResource { get; } = [Tags.Exploration, Tags.Resource];
}
