namespace Client;

public static partial class Terms
{
    public const string LevelsOf = "SCIENCE/levels_of";
    public const string LevelOf = "SCIENCE/level_of";
    public const string LeadsTo = "SCIENCE/leads_to";
    public const string Level = "SCIENCE/level";
    public const string InAll = "SCIENCE/in_all";
    public const string YouHave = "SCIENCE/you_have";
    public const string Learn = "SCIENCE/learn";
    public const string LearnFirst = "SCIENCE/learn_first";
    public const string ResourceShort = "SCIENCE/resource_short";
    public const string BuyMissing = "SCIENCE/buy_missing";
    public const string WhereFrom = "SCIENCE/where_from";
    public const string NeedsRoom = "SCIENCE/needs_room";
}
