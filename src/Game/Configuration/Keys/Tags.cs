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
    public const string Start = "start";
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
    public const string Science = "science";
    public const string Temple = "temple";

    public const string Attack = "attack";
    public const string Defence = "defence";
    public const string Medicine = "medicine";
    public const string AttackRadius = "attack_radius";
    public const string Reinforcement = "reinforcement";
    public const string AirDefence = "air_defence";
    public const string ColonyShare = "colony_share";
    public const string Recovery = "recovery";

    public const string SpreadSpeed = "spread_speed";
    public const string Religion = "religion";
    public const string Culture = "culture";
    public const string Business = "business";

    /// <summary>Names a parameter of armies on the map, never a modifier.</summary>
    public const string MovementSpeed = "movement_speed";
}
