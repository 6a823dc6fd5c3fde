namespace Client;

public static partial class Terms
{
    public const string Factories = "BUILDINGS/factories";
    public const string Resources = "BUILDINGS/resources";
    public const string PublicBuildings = "BUILDINGS/public";
    public const string Capacity = "BUILDINGS/capacity";
    public const string Speed = "BUILDINGS/speed";
    public const string EachCycle = "BUILDINGS/each_cycle";
    public const string Cycles = "BUILDINGS/cycles";
    public const string NotBuiltYet = "BUILDINGS/not_built_yet";
}
