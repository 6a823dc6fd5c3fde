namespace Client;

public static partial class Terms
{
    // Why round buttons around a capital are locked
    public const string ProductionAbroad = "CAPITAL/production_abroad";
}
