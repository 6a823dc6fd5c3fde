namespace Client;

public static partial class Terms
{
    public const string Factories = "BUILDINGS/factories";
    public const string PublicBuildings = "BUILDINGS/public";
    public const string Capacity = "BUILDINGS/capacity";
    public const string Speed = "BUILDINGS/speed";
    public const string FactoryCanBeBuilt = "BUILDINGS/factory_can_be_built";
    public const string GreatStepAbout = "BUILDINGS/great_step_about";
    public const string WorthALook = "BUILDINGS/worth_a_look";
    public const string LeftToYou = "BUILDINGS/left_to_you";
    public const string StrongerUnits = "BUILDINGS/stronger_units";
    public const string GreatSteps = "BUILDINGS/great_steps";
    public const string CountryByRevolt = "BUILDINGS/country_by_revolt";
    public const string CountryByArmy = "BUILDINGS/country_by_army";
    public const string TrainFirst = "BUILDINGS/train_first";
    public const string SeeHow = "BUILDINGS/see_how";
    public const string BestBoughtNext = "BUILDINGS/best_bought_next";
    public const string MoneyWaits = "BUILDINGS/money_waits";
    public const string EachCycle = "BUILDINGS/each_cycle";
}
