namespace Client;

public static partial class Terms
{
    // What a country is to the player
    public const string Ally = "CAPITAL/ally";
    public const string PeopleAreAllies = "CAPITAL/people_are_allies";
    public const string Friend = "CAPITAL/friend";
    public const string Enemy = "CAPITAL/enemy";
    public const string Stranger = "CAPITAL/stranger";

    // Round buttons around a capital, and why they are locked
    public const string ProductionAbroad = "CAPITAL/production_abroad";
    public const string TradeAbroad = "CAPITAL/trade_abroad";
}
