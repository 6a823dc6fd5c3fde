namespace Game.Configuration.Keys;

/// <summary>The six armies, and keys that are derived from them. Two spellings are odd: saves hold them.</summary>
public static class ArmyKeys
{
    public const string Soldiers = "soldiers_army";
    public const string Drones = "drones_army";
    public const string Tanks = "tanks_army";
    public const string RocketSystem = "rockets_system_arny";
    public const string AirDefence = "air_deffense_arny";
    public const string Submarine = "submarine_army";

    /// <summary>A nuclear strike fights as an army of one weapon; neither stands in the catalogue.</summary>
    public const string Nuclear = "nuclear_army";
    public const string NuclearWeapon = "nuclear_weapon";

    /// <summary>The order counts: the first three are filled by the table of powers, the last three are units on the map.</summary>
    public static IReadOnlyList<string> All { get; } = [Soldiers, Drones, Tanks, RocketSystem, AirDefence, Submarine];

    public static string MapUnit(string armyKey, int id) => $"{armyKey}_world_unit_{id}";

    public static string Hospital(string armyKey) => armyKey + "_medicine";
}

/// <summary>How a battle and a gift between players are named.</summary>
public static class BattleKeys
{
    public static string Battle(string attackerKey, string defenderKey) => $"{attackerKey}_vs_{defenderKey}";

    public static string RelationGift(string giverKey, string receiverKey, string tierName) => $"{giverKey}->{receiverKey}_{tierName}";
}
