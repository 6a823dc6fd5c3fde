namespace Client;

public static partial class Terms
{
    public const string SunkenTreasure = "TREASURES/title";
    public const string TreasureOpened = "TREASURES/opened";
    public const string TurnDrums = "TREASURES/turn";
    public const string TurnFaster = "TREASURES/turn_faster";
    public const string CollectTreasure = "TREASURES/collect";
    public const string CollectMoney = "TREASURES/collect_money";
    public const string MoneyDrum = "TREASURES/money";
    public const string ResourceDrum = "TREASURES/resource";
    public const string TimesDrum = "TREASURES/times";
    public const string ResourcesFor = "TREASURES/resources_for";
    public const string ResourcesWithoutRoom = "TREASURES/no_room";
    public const string TreasureMoney = "TREASURES/sum";

    // On the map
    public const string OpenTreasure = "TREASURES/open";
    public const string SendSubmarine = "TREASURES/send";
    public const string TreasureNeedsSubmarine = "TREASURES/needs_submarine";
    public const string BuildSubmarineForTreasure = "TREASURES/build_submarine";
    public const string NoWayToTreasure = "TREASURES/no_way";
}
